/** Whether the row of a program's days follows the finger of somebody who has written 10,000 dispatches. */
import { followMenu } from "../e2e/people";
import { idOf } from "../sandbox/ids";
import type { Sandbox } from "../sandbox/server";
import { inClient } from "./inClient";
import type { Row } from "./Row";
import { tasksOf } from "./tasksOf";

const email = "member@demo.test";
const swipes = 12;
/** Milliseconds of script: with more, the next picture comes too late for the eye. */
const frame = 20;

/** The member follows all current programs, and has ten thousand entries around today. */
function fill({ platform }: Sandbox): void {
  const org = platform.orgs.find(({ id }) => id === idOf("willow"))!;
  const userId = idOf(email);
  const enrolment = org.enrolments.find((each) => each.userId === userId)!;
  const today = new Date().toISOString().slice(0, 10);
  for (const run of org.records.programs.slice(0, 3)) {
    run.startDate = today;
    if (!org.enrolments.some((each) => each.userId === userId && each.programId === run.id)) {
      org.enrolments.push({ ...enrolment, programId: run.id });
    }
  }
  const samples = org.dispatches.between(undefined, undefined).filter(({ trackerId }) => trackerId);
  for (let number = 0; number < 10_000; number++) {
    const when = new Date(Date.now() + ((number % 28) - 14) * 86_400_000).toISOString().slice(0, 10);
    const sample = samples[number % samples.length]!;
    org.dispatches.add({ ...sample, userId, authorId: userId, when, id: idOf(`entry ${number}`) });
  }
}

export default function programs(): Promise<Row[]> {
  return inClient({ client: "phone", email, fill }, async (page) => {
    await followMenu(page, "My days");
    await page.waitForTimeout(4000);
    const session = await page.context().newCDPSession(page);
    const touch = (type: "touchStart" | "touchMove" | "touchEnd", x: number) =>
      session.send("Input.dispatchTouchEvent", {
        type,
        touchPoints: type === "touchEnd" ? [] : [{ x, y: 500 }],
      });
    const tasks = await tasksOf(page, async () => {
      for (let swipe = 0; swipe < swipes; swipe++) {
        const direction = swipe % 4 < 2 ? -1 : 1;
        const start = 195 - direction * 120;
        await touch("touchStart", start);
        for (let step = 1; step <= 15; step++) {
          await touch("touchMove", start + direction * step * 16);
          await page.waitForTimeout(16);
        }
        await touch("touchEnd", 0);
        await page.waitForTimeout(700);
      }
    });
    return [
      {
        what: `tasks over ${frame} ms in ${swipes} swipes`,
        value: String(tasks.filter((task) => task > frame).length),
        reach: "0",
      },
      { what: "the longest of them", value: `${Math.max(...tasks).toFixed(0)} ms`, reach: `${frame} ms` },
    ];
  });
}
