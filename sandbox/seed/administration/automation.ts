import { nextRun } from "../../cron";
import type { Org } from "../../records";
import { type Add, daysAgo } from "../newRecord";

/** What each script said in its latest runs, a week apart. */
const runs: Record<string, string[][]> = {
  birthday: [
    ["info: Birthday greetings, live run", 'error: There is no swimlane "birthdays"'],
    [
      "info: Birthday greetings, live run",
      "debug: Looking for 1 May",
      "info: Posted into News: Happy birthday!",
    ],
    ["info: Birthday greetings, live run", "info: Nobody was born today"],
  ],
  "weekly-summary": [
    ["info: Weekly summary, live run", "info: 34 entries", "debug: Three members have written nothing"],
    ["info: Weekly summary, live run", "info: 41 entries, 7 more than the week before"],
  ],
  "plan-weeks": [["info: Plan of some weeks, safe run", "info: Would plan 4 weeks"]],
};

const timezone = "Europe/Berlin";

/** Runs of scripts, and the tasks and triggers that start them. */
export function seedAutomation({ records }: Org, add: Add): void {
  const scripts = new Map(records.scripts.map(({ handle, id }) => [handle, id]));
  for (const [handle, logs] of Object.entries(runs)) {
    for (const [index, lines] of logs.entries()) {
      const createdAt = daysAgo((logs.length - index) * 7);
      add("scriptResults", `${handle}-${index}`, "", {
        scriptId: scripts.get(handle),
        status: lines.some((line) => line.startsWith("error")) ? "error" : "success",
        log: lines.join("\r\n"),
        createdAt,
        updatedAt: createdAt,
      });
    }
  }

  const task = (handle: string, name: string, cron: string, script: string) =>
    add("jobs", handle, name, {
      kind: "script",
      triggerUid: scripts.get(script),
      cron,
      timezone,
      next: nextRun(cron, timezone, new Date()),
      lastRun: daysAgo(1),
      lastStatus: "success",
    });
  task("greetings", "Greet the birthday children", "0 8 * * *", "birthday");
  task("summary", "Sum up the week", "30 17 * * 5", "weekly-summary");
  add("jobs", "spring-cleaning", "Spring cleaning", { cron: "0 4 1 3 *", timezone, status: "retired" });

  const runsScript = (script: string) => ({
    behaviorKind: "Script",
    behaviorId: scripts.get(script),
    environment: "production",
  });
  add("triggers", "monday", "Monday morning", {
    ...runsScript("weekly-summary"),
    triggerKind: "schedule",
    description: "Tells the coaches how the week before went",
    cron: "0 7 * * 1",
    timezone,
    runNext: nextRun("0 7 * * 1", timezone, new Date()),
    runPrior: daysAgo(3),
  });
  add("triggers", "low-mood", "A hard day", {
    ...runsScript("clean-labels"),
    triggerKind: "tracker",
    triggerId: records.trackers.find(({ handle }) => handle === "mood")?.id,
    description: "Notes that somebody needs a call",
  });
  add("triggers", "newcomer", "Somebody new", {
    ...runsScript("clean-labels"),
    triggerKind: "user",
    status: "retired",
  });
  add("triggers", "welcome", "Follow the welcome", {
    ...runsScript("birthday"),
    triggerKind: "workflow",
    triggerId: records.rules[0]?.id,
    description: "Runs when the first form has been read",
  });
}
