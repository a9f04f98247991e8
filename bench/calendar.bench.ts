/** What full months and full weeks of a team cost: to read and draw them, and to draw them again. */
import type { CDPSession, Page } from "@playwright/test";
import { button, followMenu } from "../e2e/people";
import { idOf } from "../sandbox/ids";
import type { Sandbox } from "../sandbox/server";
import { inClient } from "./inClient";
import type { Row } from "./Row";
import { measureScript, scriptTime } from "./scriptTime";
import { tasksOf } from "./tasksOf";

const email = "trainer@demo.test";
const people = 100;

/** From this week on the coach has 10,000 posts every five weeks; until then a hundred members had 1,000 a week. */
function fill({ platform }: Sandbox): void {
  // Both non-null assertions rest on the demo data: the org must exist, or this destructuring
  // throws.
  const { dispatches, members } = platform.orgs.find(({ id }) => id === idOf("willow"))!;
  // filter makes a new array, so the samples stay the same while copies are added below.
  const samples = dispatches.between(undefined, undefined).filter(({ swimlaneId }) => swimlaneId);
  // Adds copies of the samples on one day, counted from today, and hands them to the users in
  // turn. The loop runs while number is below count, so a fraction rounds up: 10,000 / 35 is 285.7
  // and gives 286 a day.
  const add = (day: number, count: number, userIds: string[]) => {
    const when = new Date(Date.now() + day * 86_400_000).toISOString().slice(0, 10);
    for (let number = 0; number < count; number++) {
      // day is negative for the past, so the absolute value keeps the index in range. Day -10 and
      // number 0 give 370, which is place 70 among 100 people.
      const userId = userIds[Math.abs(day * 37 + number) % userIds.length]!;
      const sample = samples[number % samples.length]!;
      const id = idOf(`${day} ${number}`);
      // The spread comes first, so that the copy's own user, day and id win over those of the
      // sample.
      dispatches.add({ ...sample, userId, authorId: userId, swimlaneId: null, when, id });
    }
  };
  const others = [...members.keys()].filter((id) => id !== idOf(email));
  // Days back to the Sunday that began this week: on a Wednesday getDay is 3, and this is -3.
  const sunday = -new Date().getDay();
  for (let day = sunday; day < 105; day++) add(day, 10_000 / 35, [idOf(email)]);
  for (let day = sunday - 28; day < sunday; day++) add(day, 1000 / 7, others.slice(0, people));
}

/** Milliseconds until the dispatches are on the screen, of script, and the longest that the page stood still. */
type Cost = { shown: number; script: number; longest: number };

/** The cost of other days, from the press of a button until the page rests. `mark` is on the screen once they are. */
async function costOf(
  measures: CDPSession,
  page: Page,
  press: () => Promise<void>,
  mark: string,
): Promise<Cost> {
  // This function also travels into the page as source text, so it must not use a variable from
  // outside its body.
  const firstDay = () => {
    const day = document.querySelector(".month-day, .grid-add");
    return day?.getAttribute("aria-label") ?? day?.firstElementChild?.textContent;
  };
  // Read before the press, as it is the only sign that other days have replaced these. With no
  // calendar on screen it is undefined, and whichever first day appears then counts as new.
  const before = await page.evaluate(firstDay);
  const scriptBefore = await scriptTime(measures);
  let shown = 0;
  const tasks = await tasksOf(page, async () => {
    const start = performance.now();
    await press();
    await page.waitForFunction(
      `(${firstDay})() !== ${JSON.stringify(before)} && document.querySelector("${mark}")`,
    );
    shown = performance.now() - start;
    // The time until shown is already taken. The wait lets later tasks and script still fall into
    // the other two figures.
    await page.waitForTimeout(1500);
  });
  const script = (await scriptTime(measures)) - scriptBefore;
  return { shown, script, longest: Math.max(...tasks) };
}

export default function calendar(): Promise<Row[]> {
  return inClient({ client: "web", email, people: people * 2, fill }, async (page) => {
    const measures = await measureScript(page);
    const cost = (press: () => Promise<void>, mark: string) => costOf(measures, page, press, mark);
    const next = () => button(page, "Next").click();
    const previous = () => button(page, "Previous").click();

    const inLastWeek = "tr:last-child .mini-line";
    const openCalendar = () => page.getByRole("banner").getByRole("tab", { name: "Calendar" }).click();
    const month = await cost(openCalendar, inLastWeek);
    const nextMonth = await cost(next, inLastWeek);
    // Goes one month further without keeping the figure, so that the step back lands on a month
    // that was already drawn once.
    await cost(next, inLastWeek);
    const sameMonth = await cost(previous, inLastWeek);

    const card = ".compact-card";
    await cost(() => followMenu(page, "Team week"), card);
    const otherWeek = await cost(previous, card);
    // The same detour as with the months: one week further back, then forward to the week that
    // otherWeek measured.
    await cost(previous, card);
    const sameWeek = await cost(next, card);
    const row = (what: string, value: number, reach: string) => ({
      what,
      value: `${value.toFixed(0)} ms`,
      reach,
    });
    return [
      row("a month with 10,000 dispatches: until the server's answer is on the screen", month.shown, "-"),
      row("longest task on the way there", month.longest, "50 ms"),
      row("longest task of a step to the next month", nextMonth.longest, "50 ms"),
      row("script that draws a month whose dispatches are there", sameMonth.script, "200 ms"),
      row(`a week of ${people} people with 1,000 dispatches: longest task`, otherWeek.longest, "50 ms"),
      row("script that draws a week whose dispatches are there", sameWeek.script, "200 ms"),
    ];
  });
}
