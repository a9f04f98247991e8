import { beforeEach, expect, test } from "vitest";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { AppContext } from "../../core/server/AppContext";
import { SessionOwner } from "../../core/server/SessionOwner";
import type { AdminEntity } from "./AdminEntity";
import { EditedRecord } from "./EditedRecord";

function groupServer() {
  let stored: AdminEntity = { id: "g1", name: "Staff", handle: "staff", description: "" };
  const forEditing = (record: AdminEntity) =>
    record.picture ? { ...record, picture: String(record.picture).replace("megabytes", "name") } : record;
  const server = {
    path: "groups",
    copies: { html: "text" },
    forEditing,
    recordsIn: () => [stored],
    itemFetch: async () => ({}),
    async update(record: AdminEntity) {
      stored = record;
    },
  };
  const model = server as unknown as AdminDataService;
  return {
    server,
    model,
    get stored() {
      return stored;
    },
    open: () => new EditedRecord(model, stored, () => {}),
  };
}

beforeEach(() => {
  SessionOwner.Instance.forget();
  SessionOwner.Instance.enter("ann@example.com", "token", "t1");
  AppContext.profile = { id: "ann" };
  AppContext.orgId = "o1";
});

test("a save keeps what others changed, and what was typed while it was under way", async () => {
  const group = groupServer();
  const edited = group.open();
  edited.draft().change({ name: "Office" });
  await group.server.update({ ...group.stored, handle: "theirs" });
  const saving = edited.draft().save();
  edited.draft().change({ name: "Office 2", description: "Second floor" });
  expect(await saving).toBe(true);
  expect(group.stored).toMatchObject({ name: "Office", handle: "theirs", description: "" });
  expect(edited.draft()).toMatchObject({ changes: { name: "Office 2", description: "Second floor" } });
});

test("changes go on after a reload, and still know what they began from", async () => {
  const group = groupServer();
  group.open().draft().change({ name: "Office" });
  await group.server.update({ ...group.stored, name: "Crew" });
  const edited = group.open();
  const saving = edited.draft().save();
  await expect.poll(() => edited.contest?.fields).toEqual(["name"]);
  edited.contest!.decide(["name"]);
  expect(await saving).toBe(true);
  expect(edited.draft()).toMatchObject({ record: { name: "Crew" }, isChanged: false });
});

test("what two admins changed of one document is kept without a question, unless it is the same part", async () => {
  const group = groupServer();
  await group.server.update({ ...group.stored, options: '{"a":1,"b":1}' });
  const edited = group.open();
  edited.draft().change({ options: '{"a":2,"b":1}' });
  await group.server.update({ ...group.stored, options: '{"a":1,"b":2}' });
  expect(await edited.draft().save()).toBe(true);
  expect(group.stored.options).toBe('{"a":2,"b":2}');
  expect(edited.draft()).toMatchObject({ record: { options: '{"a":2,"b":2}' }, isChanged: false });

  edited.draft().change({ options: '{"a":3,"b":2}' });
  await group.server.update({ ...group.stored, options: '{"a":4,"b":4}' });
  const saving = edited.draft().save();
  await expect.poll(() => edited.contest?.fields).toEqual(["options"]);
  edited.contest!.decide([]);
  expect(await saving).toBe(true);
  expect(group.stored.options).toBe('{"a":3,"b":4}');
});

test("a copy in another form goes with the text whose version holds", async () => {
  const group = groupServer();
  const write = (text: string) => ({ text, html: JSON.stringify({ text }) });
  await group.server.update({ ...group.stored, ...write("old") });
  const edited = group.open();
  edited.draft().change(write("mine"));
  await group.server.update({ ...group.stored, ...write("theirs") });
  const saving = edited.draft().save();
  await expect.poll(() => edited.contest?.fields).toEqual(["text"]);
  edited.contest!.decide(["text"]);
  expect(await saving).toBe(true);
  expect(group.stored).toMatchObject(write("theirs"));
});

test("a saved record shows what the server makes of it", async () => {
  const group = groupServer();
  const { update } = group.server;
  group.server.update = (record) => update({ ...record, revision: 2 });
  const edited = group.open();
  await edited.draft().save({ name: "Office" });
  await expect.poll(() => edited.view).toMatchObject({ name: "Office", revision: 2 });
});

test("the last of several quick changes in another window shows", async () => {
  const group = groupServer();
  const answers: ((record: AdminEntity) => void)[] = [];
  let hear = (_change: string, _isElsewhere: boolean) => {};
  Object.assign(group.model, {
    listen: (listener: typeof hear) => {
      hear = listener;
    },
    itemFetch: () => new Promise((answer) => answers.push(answer)),
    recordsIn: (record: AdminEntity) => [record],
  });
  const edited = group.open();
  edited.follow(() => {});
  hear("UPDATE", true);
  hear("UPDATE", true);
  answers[0]!({ ...group.stored, name: "Office" });
  answers[1]!({ ...group.stored, name: "Office 2" });
  await expect.poll(() => edited.view.name).toBe("Office 2");
});

test("what is edited in another form than it was saved is changed by nobody else", async () => {
  const group = groupServer();
  const edited = group.open();
  expect(await edited.draft().save({ picture: "megabytes" })).toBe(true);
  expect(await edited.draft().save({ picture: "name and words" })).toBe(true);
});

test("a field that was cleared is cleared on the server", async () => {
  const group = groupServer();
  await group.open().draft().save({ handle: undefined });
  expect(JSON.parse(JSON.stringify(group.stored))).toHaveProperty("handle", null);
});

test("a text with a fault is not saved until it is mended", async () => {
  const group = groupServer();
  const { draft } = group.open();
  draft().change({ description: "{" }, "A bracket is missing");
  expect(await draft().save({ name: "Office" })).toBe(false);
  expect(group.stored.name).toBe("Staff");
  draft().change({ description: "{}" });
  expect(await draft().save()).toBe(true);
  expect(group.stored).toMatchObject({ name: "Office", description: "{}" });
});

test("a record that somebody else deleted says so, and keeps what was typed", async () => {
  const group = groupServer();
  const { draft } = group.open();
  draft().change({ name: "Office" });
  group.model.recordsIn = () => [];
  expect(await draft().save()).toBe(false);
  expect(draft()).toMatchObject({ isGone: true, hasFailed: false, changes: { name: "Office" } });
});
