// @vitest-environment node
import { readFileSync } from "node:fs";
import { beforeAll, describe, expect, test } from "vitest";
import { EntityQuery } from "../../src/core/server/EntityQuery";
import { idOf } from "../ids";
import { Platform } from "../Platform";
import type { Org } from "../records";
import { readRange } from "./days";
import { selectDispatches } from "./dispatchQuery";
import { pageOf } from "./pages";
import type { Asker } from "./people";
import { QueryText } from "./QueryText";
import { readDocumentQuery, selectInbox, selectLayouts, selectRecords } from "./recordQueries";
import { countEntries } from "./statisticsQuery";
import { selectEnrolments, selectMembers } from "./userQuery";

const me = idOf("member@demo.test");
let org: Org;
let asker: Asker;

function askAs(personId: string): Asker {
  return { ...asker, member: org.members.get(personId)! };
}

beforeAll(() => {
  const platform = new Platform({}, () => {});
  org = platform.orgs.at(-1)!;
  asker = {
    org,
    member: org.members.get(me)!,
    today: new Date().toISOString().slice(0, 10),
    channelMembers: (id) => platform.channelMembers(id),
    relatives: (id) => platform.relativesOf(id),
  };
});

test.each([
  ["from 2024-03-04 to +35 days", "2024-03-04", "2024-04-08"],
  ["from 2024-03-05 to +12 months", "2024-03-05", "2025-03-05"],
  ["from 2024-03-05 to -28 days", "2024-02-06", "2024-03-05"],
  ["from 2024-02-29 to + 38 days", "2024-02-29", "2024-04-07"],
  ["from +1 to -2 weeks", "2024-02-25", "2024-03-17"],
  ["from -7 to +7 days", "2024-03-03", "2024-03-17"],
  ["from 2024-03-04 as isoWeek", "2024-03-04", "2024-03-10"],
  ["from today as day", "2024-03-10", "2024-03-10"],
  ["from 2024-March", "2024-03-01", "2024-03-31"],
  ["2024-03-01 to 2024-03-30", "2024-03-01", "2024-03-30"],
  ["from 2024-01-31 to +1 month", "2024-01-31", "2024-02-29"],
  ["from past", undefined, "2024-03-10"],
])("%s", (text, first, last) => {
  expect(readRange(new QueryText(text), "2024-03-10")).toEqual({ first, last });
});

describe("every text that the contract lists can be read", () => {
  const readers: Record<string, (text: string) => unknown> = {
    dispatches: (text) => selectDispatches(text, asker),
    users: (text) => selectMembers(text, asker),
    programQuery: (text) => selectEnrolments(text, asker),
    queryStatistics: (text) => countEntries(text, asker),
    layouts: (text) => selectLayouts(text, org.records.layouts),
    readInbox: (text) => selectInbox(text, org.inbox),
    readInboxCount: () => undefined,
    dataStore: readDocumentQuery,
    triggers: (text) => selectRecords(text, org.records.triggers),
    programKinds: (text) => selectRecords(text, org.records.programKinds),
    droplets: (text) => selectRecords(text, org.records.droplets),
  };
  const page = readFileSync(new URL("../../contract/QUERIES.md", import.meta.url), "utf8");
  const table = page.slice(page.indexOf("## Texts and their answers"), page.indexOf("## Placeholders"));
  let field = "";
  const texts = [...table.matchAll(/^\|([^|]*)\|\s*`([^`|]+)`/gm)].map(([, name, text]) => {
    field = /`(\w+)`/.exec(name!)?.[1] ?? field;
    return { field, text: text!.replaceAll("HANDLE", "home").replace(/\bID\b/g, me) };
  });
  test.each(texts)("$field: $text", ({ field: name, text }) => {
    expect(() => readers[name]!(text)).not.toThrow();
  });
  test("the list was found", () => expect(texts.length).toBeGreaterThan(60));
});

test.each([
  ["all users, banana", "banana"],
  ["given trackers weight", "weight"],
  ["all users from someday", "someday"],
  ["all users where body tastes 'good'", "tastes"],
])('"%s" is refused with its wrong word', (text, word) => {
  expect(() => selectDispatches(text, asker)).toThrow(`"${word}"`);
});

test("dispatches: sources add up, filters narrow, and private entries stay private", () => {
  const run = (text: string, who = asker) => selectDispatches(text, who).rows;
  const mine = run("current user");
  expect(mine.length).toBeGreaterThan(20);
  expect(mine.every(({ userId }) => userId === me)).toBe(true);
  expect(mine.map(({ when }) => when)).toEqual(
    mine
      .map(({ when }) => when)
      .sort()
      .reverse(),
  );
  expect(run("current user, all swimlanes").length).toBe(mine.length + run("all swimlanes").length);

  const weight = org.records.trackers.find(({ handle }) => handle === "weight")!;
  const others = [...org.members.keys()].find(
    (id) => id !== me && run(`given user [${id}]`, askAs(id)).length > 40,
  )!;
  const privateEntries = `given user [${others}], given trackers [weight], all security`;
  expect(run("current user, given trackers [weight]").every(({ trackerId }) => trackerId === weight.id)).toBe(
    true,
  );
  expect(run(privateEntries)).toEqual([]);
  expect(run(privateEntries, askAs(idOf("admin@demo.test"))).length).toBeGreaterThan(0);
});

test("users: the comma widens, the caret narrows and binds tighter", () => {
  const run = (text: string) => selectMembers(text, asker).rows.map(({ person }) => person.id);
  const coaches = run("given groups [coaches]");
  const vegetarians = run("given labels [vegetarian]");
  const both = coaches.filter((id) => vegetarians.includes(id));
  expect(run("given groups [coaches] ^ given labels [vegetarian]").sort()).toEqual(both.sort());
  expect(run(`id:${me}, given groups [coaches] ^ except groups [coaches]`)).toEqual([me]);
  expect(run("all users status=retired").every((id) => org.members.get(id)!.status === "retired")).toBe(true);
  expect(run("all users filter email is 'member@demo.test'")).toEqual([me]);
  expect(run("all users filter name is 'tomas rivera'")).toEqual([idOf("trainer@demo.test")]);
});

test.each([
  ...["由", "田", "田中由", "田中由紀", "田中 由紀", "由紀 田中"].map((typed) => [typed, "由紀", "田中"]),
  ["احمد", "أحمد", "الإدريسي"],
  ["احمد الادريسى", "أحمد", "الإدريسي"],
  ["الهام فاطمه", "إلهام", "فاطمة"],
  ["إلهام", "الهام", "فاطمة"],
  ["الاء", "آلاء", "فاطمة"],
  ["عبدالله احمد", "عبد الله", "أحمد"],
  ["عبد الله", "عبدالله", "أحمد"],
  ["ابو عبدالله", "أحمد", "أبو عبد الله"],
  ["نورالدين", "نور الدين", "أحمد"],
  ["احمد عبدالله ابراهيم", "أحمد", "عبد الله إبراهيم"],
])("%s finds %s %s", (typed, first, last) => {
  const { person } = org.members.get(me)!;
  const stored = { ...person };
  Object.assign(person, { first, last, name: `${first} ${last}` });
  const query = `all users filter ${EntityQuery.test("name", "contains", typed!)}`;
  expect(selectMembers(query, asker).rows.map((row) => row.person.id)).toEqual([me]);
  Object.assign(person, stored);
});

test("pages neither repeat nor skip a row when one is added meanwhile", () => {
  const rows = ["b", "d", "f", "h"];
  const list = { rows, place: (row: string) => row };
  const first = pageOf(list, 2, "");
  rows.unshift("a");
  const second = pageOf(list, 2, first.pageInfo.endCursor);
  expect([first.entries, second.entries]).toEqual([
    ["b", "d"],
    ["f", "h"],
  ]);
  expect(pageOf(list, 2, second.pageInfo.priorCursor).entries).toEqual(["b", "d"]);
  const past = pageOf(list, 2, "h").pageInfo;
  expect([past.startCursor, past.endCursor, past.hasNextPage]).toEqual(["h", "h", false]);
  expect(pageOf({ ...list, rows: ["h", "f", "d"], isDescending: true }, 2, "h").entries).toEqual(["f", "d"]);
});
