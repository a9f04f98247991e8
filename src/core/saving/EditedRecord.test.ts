import { beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../server/AppContext";
import { Refusal } from "../server/Refusal";
import { SessionOwner } from "../server/SessionOwner";
import { Visit } from "../server/Visit";
import { EditedRecord } from "./EditedRecord";
import { contests, type Side } from "./mergeAsking";

type Group = { id: string; name?: string | null; [field: string]: unknown };

/** A group on a server, which several people change. */
function groupServer() {
  const server = {
    stored: { id: "g1", name: "Staff", handle: "staff", description: "" } as Group | undefined,
    read: async () => server.stored,
    async write(_changes: Partial<Group>, record: Group) {
      server.stored = record;
    },
    change(fields: Partial<Group>) {
      server.stored = { ...server.stored!, ...fields };
    },
    listen: (_onChange: () => void) => () => {},
    open: (onSaved?: (record: Group, before: Group) => void) =>
      new EditedRecord<Group>(
        {
          visit: Visit.now(),
          kind: "record",
          key: "groups/g1",
          read: () => server.read(),
          write: (changes, record) => server.write(changes, record),
          listen: (onChange) => server.listen(onChange),
          copies: { html: "text" },
          forEditing: ({ picture, ...fields }) =>
            picture ? { ...fields, picture: String(picture).replace("megabytes", "name") } : fields,
        },
        server.stored!,
        onSaved,
      ),
  };
  return server;
}

/** Answers the question about these parts. */
async function answer(paths: readonly string[], ...sides: Side[]) {
  const asked = () => contests.state[0]?.parts.map(({ path }) => path.join(" › "));
  await expect.poll(asked).toEqual(paths);
  contests.state[0]!.decide(sides);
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
  edited.draft().change({ name: "Office", handle: "office" });
  group.change({ description: "theirs" });
  const saving = edited.draft().save();
  edited.draft().change({ name: "Staff", size: 5 });
  expect(await saving).toBe(true);
  expect(group.stored).toMatchObject({ name: "Office", handle: "office", description: "theirs" });
  expect(edited.draft()).toMatchObject({ changes: { name: "Staff", size: 5 } });
});

test("whoever saves again while a save is under way means what they typed since", async () => {
  const group = groupServer();
  const { draft } = group.open();
  draft().change({ name: "Off" });
  const saves = [draft().save()];
  draft().change({ name: "Office" });
  saves.push(draft().save(), draft().save({ handle: "office" }));
  expect(await Promise.all(saves)).toEqual([true, true, true]);
  expect(group.stored).toMatchObject({ name: "Office", handle: "office" });
  expect(draft().isChanged).toBe(false);
});

test("what was typed during a save goes on from what was sent, and so takes nothing back of others", async () => {
  const group = groupServer();
  group.change({ options: '{"a":1,"b":1}' });
  const edited = group.open();
  edited.draft().change({ options: '{"a":2,"b":1}' });
  group.change({ options: '{"a":1,"b":2}' });
  const saving = edited.draft().save();
  edited.draft().change({ options: '{"a":3,"b":1}' });
  expect(await saving).toBe(true);
  expect(group.stored?.options).toBe('{"a":2,"b":2}');
  expect(await edited.draft().save()).toBe(true);
  expect(group.stored?.options).toBe('{"a":3,"b":2}');
  expect(edited.draft()).toMatchObject({ record: { options: '{"a":3,"b":2}' }, isChanged: false });
});

test("the same holds for what was typed before a question came up", async () => {
  const group = groupServer();
  group.change({ options: '{"a":1,"b":1}' });
  const edited = group.open();
  edited.draft().change({ name: "Office", options: '{"a":2,"b":1}' });
  group.change({ name: "Crew", options: '{"a":1,"b":2}' });
  const saving = edited.draft().save();
  edited.draft().change({ options: '{"a":3,"b":1}' });
  await answer(["name"], "mine");
  expect(await saving).toBe(true);
  expect(await edited.draft().save()).toBe(true);
  expect(group.stored).toMatchObject({ name: "Office", options: '{"a":3,"b":2}' });
});

test("it holds, too, when the save then fails", async () => {
  const group = groupServer();
  group.change({ options: '{"a":1,"b":1}' });
  const edited = group.open();
  edited.draft().change({ name: "Office", options: '{"a":2,"b":1}' });
  group.change({ name: "Crew", options: '{"a":1,"b":2}' });
  const { write } = group;
  group.write = async () => {
    group.write = write;
    throw new Refusal("Not now");
  };
  const saving = edited.draft().save();
  edited.draft().change({ options: '{"a":3,"b":1}' });
  await answer(["name"], "mine");
  expect(await saving).toBe(false);
  expect(await edited.draft().save()).toBe(true);
  expect(group.stored).toMatchObject({ name: "Office", options: '{"a":3,"b":2}' });
});

test("of a save without an answer, what others wrote over meanwhile is stored again", async () => {
  const group = groupServer();
  const edited = group.open();
  const { read, write } = group;
  group.write = async (changes, record) => {
    await write(changes, record);
    group.read = group.write = async () => {
      throw new Error("No line");
    };
    await group.read();
  };
  expect(await edited.draft().save({ handle: "office", description: "mine" })).toBe(false);
  Object.assign(group, { read, write });
  group.change({ description: "" });
  expect(await edited.draft().save()).toBe(true);
  expect(group.stored).toMatchObject({ handle: "office", description: "mine" });
});

test("changes go on after a reload, and still know what they began from", async () => {
  const group = groupServer();
  group.open().draft().change({ name: "Office" });
  group.change({ name: "Crew" });
  const edited = group.open();
  const saving = edited.draft().save();
  await answer(["name"], "theirs");
  expect(await saving).toBe(true);
  expect(edited.draft()).toMatchObject({ record: { name: "Crew" }, isChanged: false });
});

test("an answer that was given once is not asked for again when the save then fails", async () => {
  const group = groupServer();
  const edited = group.open();
  edited.draft().change({ name: "Office" });
  group.change({ name: "Crew" });
  const { write } = group;
  group.write = async () => {
    throw new Refusal("Not now");
  };
  const saving = edited.draft().save();
  await answer(["name"], "mine");
  expect(await saving).toBe(false);
  group.write = write;
  expect(await edited.draft().save()).toBe(true);
  expect(group.stored?.name).toBe("Office");
});

test("who goes on after a lost answer isn't asked about their own words", async () => {
  const group = groupServer();
  const { read, write } = group;
  const breakLine = async () => {
    throw new Error("No line");
  };
  group.write = async (changes, record) => {
    await write(changes, record);
    group.read = breakLine;
    await breakLine();
  };
  const edited = group.open();
  expect(await edited.draft().save({ name: "Office", rows: '[{"title":"New"}]' })).toBe(false);
  edited.draft().change({ name: "Office 2", rows: '[{"title":"New one"}]' });
  Object.assign(group, { read, write });
  expect(await edited.draft().save()).toBe(true);
  expect(group.stored).toMatchObject({ name: "Office 2", rows: '[{"title":"New one"}]' });
});

test("a copy in another form goes with the text whose version holds", async () => {
  const group = groupServer();
  const write = (text: string) => ({ text, html: JSON.stringify({ text }) });
  group.change(write("old"));
  const edited = group.open();
  edited.draft().change(write("mine"));
  group.change(write("theirs"));
  const saving = edited.draft().save();
  await answer(["text"], "theirs");
  expect(await saving).toBe(true);
  expect(group.stored).toMatchObject(write("theirs"));
});

test("a text that never arrived isn't taken for stored because somebody else's has a copy, too", async () => {
  const group = groupServer();
  const texts = (text: string) => ({ text, html: JSON.stringify({ text }) });
  group.change(texts("old"));
  const edited = group.open();
  const { write } = group;
  group.write = async () => {
    group.change(texts("theirs"));
    throw new Error("No line");
  };
  expect(await edited.draft().save(texts("mine"))).toBe(false);
  group.write = write;
  const saving = edited.draft().save();
  await answer(["text"], "mine");
  expect(await saving).toBe(true);
  expect(group.stored).toMatchObject(texts("mine"));
});

test("a saved record shows what the server makes of it", async () => {
  const group = groupServer();
  const { write } = group;
  group.write = (changes, record) => write(changes, { ...record, revision: 2 });
  const edited = group.open();
  await edited.draft().save({ name: "Office" });
  expect(edited.view).toMatchObject({ name: "Office", revision: 2 });
});

test("the last of several quick changes in another window shows, whichever answer comes last", async () => {
  const group = groupServer();
  const answers: ((record: Group) => void)[] = [];
  let hear = () => {};
  group.listen = (onChange) => {
    hear = onChange;
    return () => {};
  };
  group.read = () => new Promise((resolve) => answers.push(resolve));
  const edited = group.open();
  edited.follow(() => {});
  hear();
  hear();
  answers[1]!({ ...group.stored!, name: "Office 2" });
  await expect.poll(() => edited.view.name).toBe("Office 2");
  answers[0]!({ ...group.stored!, name: "Office" });
  await new Promise((resolve) => setTimeout(resolve));
  expect(edited.view.name).toBe("Office 2");
});

test("what is edited in another form than it was saved is changed by nobody else", async () => {
  const group = groupServer();
  const edited = group.open();
  expect(await edited.draft().save({ picture: "megabytes" })).toBe(true);
  expect(await edited.draft().save({ picture: "name and words" })).toBe(true);
});

test.each([
  { given: undefined, stored: null },
  { given: "", stored: "" },
])("a field that was cleared is cleared on the server: $stored", async ({ given, stored }) => {
  const group = groupServer();
  await group.open().draft().save({ handle: given });
  expect(JSON.parse(JSON.stringify(group.stored))).toHaveProperty("handle", stored);
});

test("a text with a fault is not saved until it is mended", async () => {
  const group = groupServer();
  const { draft } = group.open();
  draft().change({ description: "{" }, "A bracket is missing");
  expect(await draft().save({ name: "Office" })).toBe(false);
  expect(group.stored?.name).toBe("Staff");
  draft().change({ description: "{}" });
  expect(await draft().save()).toBe(true);
  expect(group.stored).toMatchObject({ name: "Office", description: "{}" });
});

test("a record that somebody else deleted says so, and keeps what was typed", async () => {
  const group = groupServer();
  const { draft } = group.open();
  draft().change({ name: "Office" });
  group.stored = undefined;
  expect(await draft().save()).toBe(false);
  expect(draft()).toMatchObject({ isGone: true, failure: undefined, changes: { name: "Office" } });
  draft().discard();
  expect(draft()).toMatchObject({ isGone: true, isChanged: false });
});

test("it is known what a save has changed, also when its page was loaded anew before the answer", async () => {
  const group = groupServer();
  group.open().draft().change({ description: "new" });
  group.change({ description: "new" });
  const told = vi.fn();
  await group.open(told).draft().save();
  const changed = (description: string) => expect.objectContaining({ description });
  expect(told).toHaveBeenCalledExactlyOnceWith(changed("new"), changed(""));
});
