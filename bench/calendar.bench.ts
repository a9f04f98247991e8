/** What a full month and a full week board cost, once their dispatches are there. */
import { execFileSync } from "node:child_process";
import { chromium, type Page } from "@playwright/test";
import { button, followMenu, signIn } from "../e2e/people";
import { idOf } from "../sandbox/ids";
import { type Sandbox, startSandbox } from "../sandbox/server";
import { serveSite } from "../scripts/site";
import { tasksOf } from "./tasksOf";

type Row = { what: string; value: string; reach: string };

const email = "trainer@demo.test";
const people = 100;

/** A month of 10,000 posts for the coach, and ten of this week for each of a hundred members. */
function fill({ platform }: Sandbox): void {
  const { dispatches, members } = platform.orgs.find(({ id }) => id === idOf("willow"))!;
  const samples = dispatches.between(undefined, undefined).filter(({ swimlaneId }) => swimlaneId);
  const add = (name: string, count: number, days: number, userIds: string[]) => {
    for (let number = 0; number < count; number++) {
      const userId = userIds[number % userIds.length]!;
      const when = new Date(Date.now() + (number % days) * 86_400_000).toISOString().slice(0, 10);
      const sample = samples[number % samples.length]!;
      const details = { userId, authorId: userId, swimlaneId: null, when };
      dispatches.add({ ...sample, ...details, id: idOf(`${name} ${number}`) });
    }
  };
  const others = [...members.keys()].filter((id) => id !== idOf(email));
  add("month", 10_000, 28, [idOf(email)]);
  add("week", people * 10, 3, others.slice(0, people));
}

type Cost = { total: number; longest: number };

type Desk = { isHolding?: boolean; deliver?: () => void };

/** Runs in the page: keeps an answer with many dispatches on the desk until it is told to deliver it. */
function holdAnswers(): void {
  const desk = window as Desk;
  const { fetch } = window;
  window.fetch = async (...request) => {
    const response = await fetch(...request);
    if (desk.isHolding && /to \+35 days|as isoWeek/.test(String(request[1]?.body))) {
      await new Promise<void>((deliver) => {
        desk.deliver = deliver;
      });
    }
    return response;
  };
}

type Step = { asking: Cost; answer: Cost };

/** What it costs to ask for dispatches, and what their answer costs when it comes after all else is done. */
async function costOfStep(page: Page, ask: () => Promise<void>): Promise<Step> {
  await page.evaluate(() => {
    (window as Desk).isHolding = true;
  });
  const asking = await costOf(page, ask);
  await page.waitForFunction(() => (window as Desk).deliver);
  const answer = await costOf(page, () =>
    page.evaluate(() => {
      const desk = window as Desk;
      desk.isHolding = false;
      desk.deliver?.();
      desk.deliver = undefined;
    }),
  );
  return { asking, answer };
}

async function costOf(page: Page, act: () => Promise<void>): Promise<Cost> {
  const tasks = await tasksOf(page, async () => {
    await act();
    await page.waitForTimeout(3000);
  });
  return { total: tasks.reduce((sum, task) => sum + task, 0), longest: Math.max(...tasks) };
}

export default async function calendar(): Promise<Row[]> {
  if (!process.env.NOBUILD) execFileSync("npx", ["tsx", "scripts/build.ts"], { stdio: "inherit" });
  const sandbox = await startSandbox({
    port: 0,
    asyncPort: 0,
    fallback: serveSite,
    quiet: true,
    people: people * 2,
  });
  fill(sandbox);
  const hosts = `MAP localhost:8080 127.0.0.1:${sandbox.port}, MAP localhost:8090 127.0.0.1:${sandbox.asyncPort}`;
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
    args: ["--no-sandbox", `--host-resolver-rules=${hosts}`],
  });
  try {
    const page = await browser.newPage({ viewport: { width: 1440, height: 900 } });
    // The runner of this script wraps named functions, also those that run in the page.
    await page.addInitScript("globalThis.__name = (wrapped) => wrapped");
    await page.addInitScript(holdAnswers);
    await page.goto("http://localhost:8080/");
    await signIn(page, sandbox.port, email);
    const month = await costOfStep(page, () =>
      page.getByRole("banner").getByRole("tab", { name: "Calendar" }).click(),
    );
    const nextMonth = await costOfStep(page, () => button(page, "Next").click());
    const board = await costOfStep(page, () => followMenu(page, "Team week"));
    const nextWeek = await costOfStep(page, () => button(page, "Next").click());
    const row = (what: string, value: number, reach: string) => ({
      what,
      value: `${value.toFixed(0)} ms`,
      reach,
    });
    // The longest task reads the answer; the others draw what was in it.
    const drawing = ({ answer: { total, longest } }: Step) => total - longest;
    return [
      row("a month with 10,000 dispatches: reading them", month.answer.longest, "50 ms"),
      row("a month with 10,000 dispatches: drawing them", drawing(month), "200 ms"),
      row("longest task of a step to the next month", nextMonth.asking.longest, "50 ms"),
      row(`a week of ${people} people with 1,000 dispatches`, board.answer.total, "200 ms"),
      row("longest task of a step to the next week", nextWeek.asking.longest, "50 ms"),
    ];
  } finally {
    await browser.close();
    await sandbox.close();
  }
}
