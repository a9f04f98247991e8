/** What only admins see: scripts and their runs, tasks, triggers, droplets, resources, keys and older revisions. */
import { createHash } from "node:crypto";
import { nextRun } from "../cron";
import { holdReminder } from "../pendingNotifications";
import type { RecordKind } from "../recordKinds";
import type { Org, OrgRecord } from "../records";
import { newRecord } from "./newRecord";
import type { OrgStory } from "./stories/OrgStory";

const day = 86_400_000;
const timezone = "Europe/Berlin";

function daysAgo(days: number): string {
  return new Date(Date.now() - days * day).toISOString();
}

function secretOf(name: string, length: number): string {
  return createHash("sha256").update(name).digest("hex").slice(0, length);
}

/** What a script said in one of its runs, as a line of "level: text" each. */
const runs: Record<string, string[][]> = {
  birthday: [
    ["info: Birthday greetings, live run", "info: Nobody was born today"],
    [
      "info: Birthday greetings, live run",
      "debug: Looking for 1 May",
      "info: Posted into News: Happy birthday!",
    ],
    ["info: Birthday greetings, live run", 'error: There is no swimlane "birthdays"'],
  ],
  "weekly-summary": [
    ["info: Weekly summary, live run", "info: 41 entries, 7 more than the week before"],
    ["info: Weekly summary, live run", "info: 34 entries", "debug: Three members have written nothing"],
  ],
  "plan-weeks": [["info: Plan of some weeks, safe run", "info: Would plan 4 weeks"]],
};

/** Earlier documents of a menu or page: each list in it was shorter. */
function earlier(document: string, missing: number): string {
  const shorten = ([name, value]: [string, unknown]) => [
    name,
    Array.isArray(value) && value.length > missing ? value.slice(0, -missing) : value,
  ];
  return JSON.stringify(Object.fromEntries(Object.entries(JSON.parse(document)).map(shorten)));
}

export function seedAdministration(org: Org, { droplets }: OrgStory): void {
  const { records, members, id: orgId } = org;
  const add = (kind: RecordKind, handle: string, name: string, fields: Partial<OrgRecord> = {}) => {
    const record = newRecord(`${orgId}/${kind}`, handle, name, fields);
    records[kind].push(record);
    return record;
  };
  const trackerId = (handle: string) => records.trackers.find((tracker) => tracker.handle === handle)?.id;
  const admin = [...members.values()].find(({ role }) => role === "admin")!.person;

  const scripts = new Map(records.scripts.map((script) => [script.handle, script.id]));
  for (const [handle, logs] of Object.entries(runs)) {
    for (const [index, lines] of logs.toReversed().entries()) {
      const status = lines.some((line) => line.startsWith("error")) ? "error" : "success";
      const at = {
        createdAt: daysAgo((logs.length - index) * 7),
        updatedAt: daysAgo((logs.length - index) * 7),
      };
      const result = { scriptId: scripts.get(handle), status, log: lines.join("\r\n"), ...at };
      add("scriptResults", `${handle}-${index}`, "", result);
    }
  }

  const timed = (cron: string) => ({ cron, timezone, next: nextRun(cron, timezone, new Date()) });
  const task = { kind: "script", lastRun: daysAgo(1), lastStatus: "success" };
  add("jobs", "greetings", "Greet the birthday children", {
    ...{ ...task, ...timed("0 8 * * *"), triggerUid: scripts.get("birthday") },
  });
  add("jobs", "summary", "Sum up the week", {
    ...{ ...task, ...timed("30 17 * * 5"), triggerUid: scripts.get("weekly-summary") },
  });
  add("jobs", "spring-cleaning", "Spring cleaning", { timezone, cron: "0 4 1 3 *", status: "retired" });

  const script = { behaviorKind: "Script", environment: "production" };
  const { next: runNext, ...mondays } = timed("0 7 * * 1");
  add("triggers", "monday", "Monday morning", {
    ...{ ...script, ...mondays, runNext, runPrior: daysAgo(3), triggerKind: "schedule" },
    behaviorId: scripts.get("weekly-summary"),
    description: "Tells the coaches how the week before went",
  });
  add("triggers", "low-mood", "A hard day", {
    ...{ ...script, triggerKind: "tracker", triggerId: trackerId("mood") },
    behaviorId: scripts.get("clean-labels"),
    description: "Notes that somebody needs a call",
  });
  add("triggers", "newcomer", "Somebody new", { ...script, triggerKind: "user", status: "retired" });
  add("triggers", "welcome", "Follow the welcome", {
    ...{ ...script, triggerId: records.rules[0]?.id, behaviorId: scripts.get("birthday") },
    description: "Runs when the first form has been read",
  });

  for (const { handle, name, description, rows } of droplets) {
    const { id: dataDropletId } = add("droplets", handle, name, { description, notes: "", opts: "" });
    for (const [index, [title, content, rule = ""]] of rows.entries()) {
      const entry = { dataDropletId, content, rule, notes: "", opts: "" };
      add("dropletEntries", `${handle}-${index}`, title, entry);
    }
  }

  const coaching = add("resources", "coaching", "A talk with a coach", {
    description: "Half an hour, by video",
    query: "given groups [coaches]",
    tracker: trackerId("call"),
    algorithm: "roundrobin",
  });
  const window = (handle: string, name: string, timeExpression: string, fields: Partial<OrgRecord> = {}) =>
    add("resourceAvailability", handle, name, {
      resourceId: coaching.id,
      timeExpression,
      timezone,
      ...fields,
    });
  window("weekdays", "Coaching hours", "1:9:00-5:17:00", { description: "While the house is open" });
  window("evening", "Late Thursday", "4:17:00-4:20:00", { description: "For everybody who works" });
  window("sundays", "Sundays in spring", "0:10:00-0:12:00", { status: "retired" });
  add("resources", "room", "The quiet room", { algorithm: "manual", description: "Six chairs, no screen" });

  const feed = {
    kind: "calendar",
    displayName: "{title}",
    subject: "{body}",
    locationPath: "",
    userId: admin.id,
  };
  add("exports", "events", "What is on", { ...feed, query: "all swimlanes from today to +60 days" });
  add("exports", "calls", "Coaching calls", {
    ...{ ...feed, query: "given trackers [call], all security from -7 to +60 days" },
    lastResult: "success",
  });

  for (const [index, status] of ["active", "retired"].entries()) {
    const name = `${orgId}/${index}`;
    add("apiKeys", `key-${index}`, "", {
      ...{ status, entityType: "org", entityId: orgId, createdAt: daysAgo(200 - index * 90) },
      ...{ apiKey: secretOf(`${name}/key`, 24), apiSecret: secretOf(`${name}/secret`, 40) },
    });
  }
  add("integrations", "newsletter", "", {
    action: "newsletter",
    configuration: JSON.stringify({ list: "members", language: "en" }),
  });
  add("integrations", "accounting", "", {
    action: "accounting",
    configuration: JSON.stringify({ account: "8400", everyDays: 7 }),
  });

  const condition = (entity: string, record: OrgRecord | undefined, fields: Partial<OrgRecord>) =>
    add("notificationConditions", `${entity}-${record?.handle}`, "", {
      ...{ entity: `lumaro.${entity}`, entityId: record?.id, updateCondition: "none", reminderDelay: 10 },
      ...fields,
    });
  condition("swimlane", records.swimlanes[0], { condition: "now", updateCondition: "notify" });
  condition("swimlane", records.swimlanes[1], { condition: "never" });
  condition(
    "tracker",
    records.trackers.find(({ handle }) => handle === "call"),
    {
      ...{ condition: "reminder", updateCondition: "always", reminderDelay: 30 },
    },
  );
  condition("tracker", records.trackers[0], {
    ...{ condition: "specified_time", reminderDt: 18 * 60, reminderTz: timezone },
  });

  const tomorrow = new Date(Date.now() + day).toISOString().slice(0, 10);
  for (const dispatch of org.dispatches.between(tomorrow, undefined).slice(0, 40))
    holdReminder(org, dispatch);

  for (const { id: layoutId, handle, kind, document } of records.layouts) {
    if (!document || !["menu", "shortcut", "page"].includes(kind ?? "")) continue;
    for (const [index, missing] of [3, 1, 0].entries()) {
      const at = daysAgo([64, 23, 6][index]! + handle.length / 10);
      add("layoutHistory", `${handle}-${index}`, "", {
        ...{ layoutId, userId: admin.id, createdAt: at, updatedAt: at },
        markup: missing > 0 ? earlier(document, missing) : document,
      });
    }
  }
}
