// @vitest-environment node
import { readFileSync } from "node:fs";
import { buildSchema, type GraphQLObjectType, getNamedType, isNonNullType, isObjectType } from "graphql";
import { beforeAll, describe, expect, test } from "vitest";
import { calendarFeed } from "../../calendarFeed";
import { idOf, xorIds } from "../../ids";
import { Platform } from "../../Platform";
import { type RecordKind, recordKinds } from "../../recordKinds";
import type { Org } from "../../records";
import type { Right } from "../../rights";
import { Caller } from "../Caller";
import { chatOperations, openManaged } from "../chatOperations";
import { dispatchOperations } from "../dispatchOperations";
import { graphqlEndpoint } from "../endpoint";
import { orgOperations } from "../orgOperations";
import { programOperations } from "../programOperations";
import { adminOperations } from "./adminOperations";
import { mayAsk } from "./mayAsk";

const schema = buildSchema(readFileSync(new URL("../../../contract/admin.graphql", import.meta.url), "utf8"));
const endpoints = {
  admin: graphqlEndpoint({ schema: "admin", mayAsk, operations: adminOperations }),
  user: graphqlEndpoint({
    schema: "user",
    operations: { ...orgOperations, ...chatOperations, ...dispatchOperations, ...programOperations },
  }),
};
const member = idOf("member@demo.test");

let platform: Platform;
let org: Org;
beforeAll(() => {
  platform = new Platform({}, () => {});
  org = platform.orgs.at(-1)!;
});

// biome-ignore lint/suspicious/noExplicitAny: an answer has the fields that were asked for
type Answer = any;

type Asking = { who?: string; endpoint?: keyof typeof endpoints };

/** Asks one thing, with its arguments; the demo's admin does when nobody else is named. */
async function ask(
  field: string,
  args: object = {},
  selection = "",
  { who = "admin", endpoint = "admin" }: Asking = {},
): Promise<Answer> {
  const isChange = endpoint === "admin" && field in schema.getMutationType()!.getFields();
  const written = Object.entries({ org: org.id, ...args }).map(
    ([name, value]) => `${name}: ${JSON.stringify(value)}`,
  );
  const query = `${isChange ? "mutation" : "query"} { ${field}(${written.join(", ")}) ${selection} }`;
  const caller = new Caller(platform, "http://sandbox", platform.personByEmail(`${who}@demo.test`));
  const { body } = await endpoints[endpoint](Buffer.from(JSON.stringify({ query })), caller);
  const { data, errors } = body as { data?: Answer; errors?: { message: string }[] };
  if (errors) throw new Error(errors[0]!.message);
  return data[field];
}

function allFieldsOf(type: GraphQLObjectType): string {
  const fields = Object.values(type.getFields()).map(({ name, type: answer }) => {
    const named = getNamedType(answer);
    return isObjectType(named) ? `${name} ${allFieldsOf(named)}` : name;
  });
  return `{ ${fields.join(" ")} }`;
}

describe("every question of the console is answered with all its fields", () => {
  test.each(Object.values(schema.getQueryType()!.getFields()))("$name", async ({ name, args, type }) => {
    const channel = idOf(`${org.id}/group`);
    const samples: Record<string, unknown> = {
      ...{ channel, channelId: channel, userId: member, droplet: org.records.droplets[0]!.id },
      ...{ layoutId: org.records.layouts[0]!.id, scriptId: org.records.scripts[0]!.id },
      ...{
        entityList: ["layout"],
        entity: "chat",
        from: "2024-01-01",
        until: "2100-01-01",
        query: "all users",
      },
    };
    const needed = args.filter((arg) => isNonNullType(arg.type) && arg.name !== "org").map((arg) => arg.name);
    const given = Object.fromEntries(needed.map((arg) => [arg, samples[arg]]));
    const answer = getNamedType(type);
    expect(await ask(name, given, isObjectType(answer) ? allFieldsOf(answer) : "")).toBeTruthy();
  });
});

const changes = schema.getMutationType()!.getFields();
const kinds = (Object.keys(recordKinds) as RecordKind[]).flatMap((kind) => {
  const { name, owner } = recordKinds[kind];
  const create = changes[`create${name}`] ?? changes[`add${name}`];
  return create && !owner ? [{ kind, name, create }] : [];
});

describe("a record is created, found, changed and deleted", () => {
  test.each(kinds)("$kind", async ({ kind, name, create }) => {
    const reply = (field: string) => {
      const type = getNamedType(changes[field]!.type);
      return isObjectType(type) ? allFieldsOf(type) : "";
    };
    const list = () => ask(kind, {}, "{ id status }") as Promise<{ id: string; status: string }[]>;
    const before = (await list()).map(({ id }) => id);
    await ask(create.name, {}, reply(create.name));
    const { id } = (await list()).find((record) => !before.includes(record.id))!;

    const field = changes[`update${name}`]!.args.some((arg) => arg.name === "status") ? "status" : "action";
    await ask(`update${name}`, { id, [field]: "retired" }, reply(`update${name}`));
    const single = kind === "apiKeys" ? { id } : { query: `id:${id}` };
    expect(await ask(kind, single, `{ id ${field} }`)).toEqual([{ id, [field]: "retired" }]);

    await ask(`delete${name}`, { id }, reply(`delete${name}`));
    expect((await list()).map((record) => record.id)).toEqual(before);
  });
});

test("rows belong to their droplet, and go with it", async () => {
  const { id: droplet } = await ask("addDataDroplet", {}, "{ id }");
  await ask("addDataDropletEntry", { droplet, name: "Tea", content: "Green" }, "{ id }");
  expect(await ask("dropletEntries", { droplet }, "{ name dataDropletId }")).toEqual([
    { name: "Tea", dataDropletId: droplet },
  ]);
  await ask("deleteDataDroplet", { id: droplet }, "{ result }");
  expect(await ask("dropletEntries", { droplet }, "{ name }")).toEqual([]);
});

test.each<[right: Right, find: () => string, question: string, args: object, selection: string]>([
  [
    "tracker-create",
    () => record("trackers", "mood"),
    "links",
    { entity: "tracker-create" },
    "{ id: entityId }",
  ],
  ["swimlane-create", () => record("swimlanes", "wins"), "swimlanesForPost", {}, "{ id }"],
  ["swimlane", () => record("swimlanes", "wins"), "swimlanes", {}, "{ id }"],
  ["layout", () => record("layouts", "menu-web"), "layouts", { query: "menu:web" }, "{ id }"],
  ["wiki", () => record("pages", "notebook"), "pages", {}, "{ id }"],
  ["managed", () => record("managedChannels", "support"), "managedChannels", {}, "{ id }"],
  ["label-dispatch", () => record("labels", "tip"), "userDispatchLabels", {}, "{ id }"],
  ["program-kind", () => record("programKinds", "lighter"), "eligiblePrograms", {}, "{ id }"],
  ["channel", () => idOf(`${org.id}/group`), "channels", {}, "{ entries { id } }"],
])(
  "a group that loses the right %s loses what it was about",
  async (entity, find, question, args, selection) => {
    const link = { entity, entityId: find(), groupId: record("groups", "members") };
    const isThere = async () => {
      const answer = await ask(question, args, selection, { who: "member", endpoint: "user" });
      return (Array.isArray(answer) ? answer : answer.entries).some(
        ({ id }: { id: string }) => id === link.entityId,
      );
    };
    expect(await isThere()).toBe(true);
    await ask("removeLink", link);
    expect(await isThere()).toBe(false);
    await ask("addLink", link);
    expect(await isThere()).toBe(true);
  },
);

function record(kind: RecordKind, handle: string): string {
  return org.records[kind].find((candidate) => candidate.handle === handle)!.id;
}

test("whoever is added to a managed channel answers in those that members open, also before", async () => {
  const channelId = record("managedChannels", org.records.managedChannels[1]!.handle);
  const person = platform.personByEmail("member@demo.test")!;
  const open = openManaged(new Caller(platform, "http://sandbox", person).in(org.id), channelId, person);
  const userId = [...org.members.keys()].at(-1)!;
  const members = () => [...platform.channels.get(open.id)!.members.keys()];
  expect(members()).not.toContain(userId);
  await ask("addManagedChannelUser", { channelId, userId }, "{ result }");
  expect(members()).toContain(userId);
  await ask("removeManagedChannelUser", { channelId, userId }, "{ result }");
  expect(members()).not.toContain(userId);
});

test("a managed channel opens with its welcome, which nobody has to read", async () => {
  const { id, welcome } = org.records.managedChannels[1]!;
  const person = platform.personByEmail("nomobile@demo.test")!;
  const open = openManaged(new Caller(platform, "http://sandbox", person).in(org.id), id, person);
  const asking = { who: "trainer", endpoint: "user" } as const;
  const { entries } = await ask("channels", {}, "{ entries { id lastMessage } }", asking);
  expect(entries).toContainEqual({ id: open.id, lastMessage: welcome });
  const unread = await ask("channelsUnreadOrg", {}, "{ entries { id } }", asking);
  expect(unread.entries).not.toContainEqual({ id: open.id });
});

test("an admin takes part in the managed channel that they open for somebody", async () => {
  const caller = new Caller(platform, "http://sandbox", platform.personByEmail("admin@demo.test")).in(org.id);
  const args = { channelId: org.records.managedChannels[0]!.id, userId: member };
  const { id } = chatOperations.initiateManagedChannel!(args as never, caller, {} as never) as { id: string };
  expect(await ask("getChannel", { id }, "{ id }", { endpoint: "user" })).toEqual({ id });
});

test("an admin deletes messages in the org's channels and in their own chats, not in those of others", async () => {
  const trainer = idOf("trainer@demo.test");
  const channels = [
    idOf(`${org.id}/group`),
    xorIds(idOf("admin@demo.test"), trainer),
    xorIds(member, trainer),
  ];
  const deletions = channels.map((id) =>
    ask("deletePacket", { id: platform.channels.get(id)!.messages[0]!.id }, "{ result }"),
  );
  expect(await Promise.all(deletions)).toEqual([{ result: true }, { result: true }, { result: false }]);
});

test("who is no admin may ask only for what their groups were given", async () => {
  const droplet = record("droplets", org.records.droplets[0]!.handle);
  const person = { email: "new@example.org", first: "New", last: "Person" };
  const may = async (who: string, field: string, args: object, selection: string) =>
    ask(field, args, selection, { who }).then(
      () => true,
      () => false,
    );
  const answers = (who: string) =>
    Promise.all([
      may(who, "dropletEntries", { droplet }, "{ id }"),
      may(who, "createUser", person, "{ result }"),
      may(who, "apiKeys", {}, "{ apiSecret }"),
      may(who, "updateMember", { userId: idOf(`${who}@demo.test`), role: "admin" }, "{ result }"),
    ]);
  expect(await answers("trainer")).toEqual([true, true, false, false]);
  expect(await answers("member")).toEqual([false, false, false, false]);
});

test("a calendar that an admin makes can be subscribed to until it is retired", async () => {
  const { id } = await ask("createExport", { kind: "calendar", status: "active" }, "{ id }");
  await ask("updateExport", { id, name: "Runs", query: "all swimlanes from -30 to +60 days" }, "{ result }");
  expect(calendarFeed(platform, id)).toContain("X-WR-CALNAME:Runs\r\nBEGIN:VEVENT");
  await ask("updateExport", { id, status: "retired" }, "{ result }");
  expect(calendarFeed(platform, id)).toBeUndefined();
});

test("a safe run only tells what a live run does", async () => {
  const id = record("scripts", "birthday");
  const posts = () => org.dispatches.between(undefined, undefined).length;
  const before = posts();
  const run = (mode: string) => ask("invokeScript", { id, mode, logLevel: "info" }, "{ resultMsg }");
  expect((await run("safe")).resultMsg).toContain("Would post into News");
  expect(posts()).toBe(before);
  expect((await run("live")).resultMsg).toContain("Posted into News");
  expect(posts()).toBe(before + 1);
  const { entries } = await ask("scriptResults", { scriptId: id, first: 1 }, "{ entries { log } }");
  expect(entries[0].log).toContain("live run");
});

test("a schedule keeps its dispatches in step, and leaves alone what was answered", async () => {
  const { id: dispatchClusterId } = await ask("createDispatchCluster", { status: "active" }, "{ id }");
  const planned = () =>
    org.dispatches.between(undefined, undefined).filter(({ serviceId }) => serviceId === dispatchClusterId);
  const days = { startDate: "2020-01-01", endDate: "2100-01-01", tz: "Europe/Berlin" };
  const forMember = { entityKind: "user", entityId: member };
  await ask("updateDispatchCluster", { id: dispatchClusterId, ...days, ...forMember }, "{ id }");
  const entry = { dispatchClusterId, body: "Check in", startTime: 480, endTime: 500, dayMask: 1 };
  await ask("addClusterEntryToCluster", entry, "{ id }");
  expect(planned().length).toBeGreaterThanOrEqual(12);
  expect(planned().every(({ when }) => new Date(when).getUTCDay() === 1)).toBe(true);

  const answered = planned()[2]!;
  answered.actions.push({
    id: "a",
    userId: member,
    event: "confirm",
    payload: null,
    createdAt: "",
    updatedAt: "",
  });
  await ask("updateDispatchCluster", { id: dispatchClusterId, status: "retired" }, "{ id }");
  expect(planned()).toEqual([answered]);
  await ask("updateDispatchCluster", { id: dispatchClusterId, status: "active" }, "{ id }");
  expect(planned().filter(({ when }) => when === answered.when)).toEqual([answered]);
});

test("a member moves between cohorts, a trainer stands in several", async () => {
  const programId = record("programs", "now");
  const [one, other] = org.cohorts.filter((cohort) => cohort.programId === programId).map(({ id }) => id);
  const trainer = idOf("trainer@demo.test");
  const cohortsOf = (userId: string) =>
    org.enrolments
      .filter((entry) => entry.userId === userId && entry.programId === programId)
      .map(({ cohortId }) => cohortId);
  for (const userId of [member, trainer]) {
    for (const cohortId of [one, other]) {
      await ask("updateParticipant", { userId, programId, cohortId }, "{ result }");
    }
  }
  expect([cohortsOf(member), cohortsOf(trainer)]).toEqual([[other], [null, one, other]]);
  await ask("clearParticipantCohort", { userId: trainer, programId, cohortId: one }, "{ result }");
  await ask("clearParticipantCohort", { userId: trainer, programId, cohortId: other }, "{ result }");
  expect(cohortsOf(trainer)).toEqual([null]);
});

test("whoever is taken out of a program has their ticket back", async () => {
  const { id, programKindId } = org.tickets.find(({ state }) => state === "ready")!;
  const { userId } = org.tickets.find((ticket) => ticket.id === id)!;
  const run = org.records.programs.find(({ programKind }) => programKind === programKindId)!;
  const ticket = { id, userId, programKindId, programId: run.id };
  for (let time = 0; time < 2; time++) {
    expect((await ask("consumeProgramTicket", ticket, "{ result }")).result).toBe(true);
    await ask("removeParticipant", { userId, programId: run.id }, "{ result }");
  }
});

test("a ticket whose program was deleted can be used for another one", async () => {
  const { id, userId, programKindId } = org.tickets.find(({ state }) => state === "ready")!;
  const holder = new Caller(platform, "http://sandbox", platform.people.get(userId)!).in(org.id);
  const addRun = async () => {
    const run = await ask("createProgram", {}, "{ id }");
    const changes = { status: "active", programKind: programKindId, startDate: "2999-01-01" };
    Object.assign(org.records.programs.find((record) => record.id === run.id)!, changes);
    return run.id;
  };
  const use = (programId: string) =>
    programOperations.programTicketConsume!({ id, programId } as never, holder, {} as never);
  const [gone, next] = [await addRun(), await addRun()];
  use(gone);
  expect(() => use(next)).toThrow("used already");
  await ask("deleteProgram", { id: gone }, "{ result }");
  expect(use(next)).toEqual({ result: true });
});
