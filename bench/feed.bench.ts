/** What a long stream costs: the way to its end, and the memory of many visits. */
import { execFileSync } from "node:child_process";
import { chromium, type Page } from "@playwright/test";
import { signIn } from "../e2e/people";
import { idOf } from "../sandbox/ids";
import { type Sandbox, startSandbox } from "../sandbox/server";
import { serveSite } from "../scripts/site";
import { tasksOf } from "./tasksOf";

type Row = { what: string; value: string; reach: string };

const email = "member@demo.test";
const length = 2000;

/** Repeats the demo's posts, with their pictures and comments, until there are enough. */
function fill({ platform }: Sandbox): void {
  const { dispatches } = platform.orgs.at(-1)!;
  const posts = dispatches.between(undefined, undefined).filter(({ trackerId }) => !trackerId);
  for (let number = posts.length; number < length; number++) {
    const post = posts[number % posts.length]!;
    dispatches.add({ ...post, id: idOf(`post ${number}`), when: posts[0]!.when });
  }
}

/** Scrolls as fast as the cards come, and answers with the number of the last one. */
function scrollToEnd(page: Page): Promise<number> {
  return page.evaluate(async () => {
    const scroller = document.querySelector("[data-virtuoso-scroller]")!;
    for (let waited = 0; waited < 120; ) {
      const before = scroller.scrollTop;
      scroller.scrollTop += 300;
      await new Promise(requestAnimationFrame);
      waited = scroller.scrollTop > before ? 0 : waited + 1;
    }
    const last = [...document.querySelectorAll("article")].at(-1)?.closest("[data-index]");
    return Number(last?.getAttribute("data-index")) + 1;
  });
}

/** Megabytes that are still held once the garbage is gone. */
async function memory(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send("HeapProfiler.collectGarbage");
  const { usedSize } = await session.send("Runtime.getHeapUsage");
  await session.detach();
  return usedSize / 1_048_576;
}

async function visit(page: Page): Promise<void> {
  const tab = (name: string) => page.getByRole("banner").getByRole("tab", { name });
  await tab("Stream").click();
  await page.locator("article").first().waitFor();
  await page.evaluate(async () => {
    const scroller = document.querySelector("[data-virtuoso-scroller]")!;
    for (let step = 0; step < 60; step++) {
      scroller.scrollTop += 300;
      await new Promise(requestAnimationFrame);
    }
  });
  await tab("People").click();
  await page.getByRole("textbox", { name: "Search" }).waitFor();
}

export default async function feed(): Promise<Row[]> {
  if (!process.env.NOBUILD) execFileSync("npx", ["tsx", "scripts/build.ts"]);
  const sandbox = await startSandbox({ port: 0, asyncPort: 0, fallback: serveSite, quiet: true });
  fill(sandbox);
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
    args: [
      `--host-resolver-rules=MAP localhost:8080 127.0.0.1:${sandbox.port}, MAP localhost:8090 127.0.0.1:${sandbox.asyncPort}`,
      "--no-sandbox",
    ],
  });
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
    // The runner of this script wraps named functions, also those that run in the page.
    await page.addInitScript("globalThis.__name = (wrapped) => wrapped");
    await page.goto("http://localhost:8080/phone/");
    await signIn(page, sandbox.port, email);
    await page.locator("article").first().waitFor();
    let last = 0;
    const tasks = await tasksOf(page, async () => {
      last = await scrollToEnd(page);
    });
    const long = tasks.filter((duration) => duration > 50);

    const held: number[] = [];
    for (let count = 1; count <= 10; count++) {
      await visit(page);
      held.push(await memory(page));
    }
    return [
      {
        what: `tasks over 50 ms on the way through ${last} cards`,
        value: `${long.length}, the longest ${tasks.reduce((a, b) => Math.max(a, b), 0).toFixed(0)} ms`,
        reach: "0",
      },
      {
        what: "memory after the tenth visit",
        value: `${held[9]!.toFixed(1)} MB`,
        reach: `after the second: ${held[1]!.toFixed(1)} MB (± 10 %)`,
      },
    ];
  } finally {
    await browser.close();
    await sandbox.close();
  }
}
