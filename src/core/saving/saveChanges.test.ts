import { expect, test, vi } from "vitest";
import { Refusal } from "../server/Refusal";
import { Visit } from "../server/Visit";
import { contests } from "./mergeAsking";
import type { Fields } from "./mergeFields";
import { type Place, saveChanges } from "./saveChanges";

/** A record on a server to which a request and its answer take one step of time each. */
function server(stored: Fields) {
  const step = () => new Promise((resolve) => setTimeout(resolve));
  const world = { stored, writes: 0, losesAnswers: false, refuses: false };
  const place: Place<Fields> = {
    visit: Visit.now(),
    async read() {
      await step();
      const { stored } = world;
      await step();
      return stored;
    },
    async write(_changes, record) {
      await step();
      if (world.refuses) throw new Refusal("Refused");
      world.stored = record;
      world.writes += 1;
      await step();
      if (world.losesAnswers) throw new Error("Lost");
    },
  };
  return { world, place };
}

test("of two saves at the same moment both stand", async () => {
  const { world, place } = server({ name: "Menu", rows: ["home"], size: 1 });
  const from = world.stored;
  const saves = [
    { name: "Our menu", rows: ["home", "chat"] },
    { rows: ["news", "home"], size: 2 },
  ].map((changes) => saveChanges({ changes, from }, place));
  await Promise.all(saves);
  expect(world.stored).toEqual({ name: "Our menu", rows: ["news", "home", "chat"], size: 2 });
});

test("what somebody on a slow line wrote over after the save comes back, unless it was changed since", async () => {
  const { world, place } = server({ rows: [{ title: "Home" }], name: "Menu", size: 1 });
  const from = world.stored;
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const rows = [{ title: "Home" }, { title: "Chat" }];
  await saveChanges({ changes: { rows, name: "Our menu" }, from }, { ...place, key: "menu" });
  world.stored = { ...from, name: "Their menu", size: 2 };
  await vi.advanceTimersByTimeAsync(4000);
  expect(world.stored).toEqual({ rows, name: "Their menu", size: 2 });

  await saveChanges({ changes: { size: 3 }, from: world.stored }, { ...place, key: "menu" });
  await saveChanges({ changes: { size: 2 }, from: world.stored }, { ...place, key: "menu" });
  await vi.advanceTimersByTimeAsync(4000);
  expect(world.stored.size).toBe(2);
  vi.useRealTimers();
});

test("what somebody takes back later, having seen it, stays so, also when the look comes late", async () => {
  const { world, place } = server({ name: "Menu", updatedAt: "2026-03-29T10:00:00Z" });
  const from = world.stored;
  const { write } = place;
  place.write = (changes, record) => write(changes, { ...record, updatedAt: "2026-03-29T11:00:00Z" });
  vi.useFakeTimers({ shouldAdvanceTime: true });
  await saveChanges({ changes: { name: "Mistake" }, from }, { ...place, key: "corrected" });
  world.stored = { ...from, updatedAt: "2026-03-29T11:00:08Z" };
  await vi.advanceTimersByTimeAsync(4000);
  expect(world.stored.name).toBe("Menu");
  vi.useRealTimers();
});

test("on a busy record, a save that was on its way already is noticed", async () => {
  const { world, place } = server({ name: "Menu", updatedAt: "2026-03-29T10:00:00Z" });
  const from = world.stored;
  const { write } = place;
  place.write = async (changes, record) => {
    await write(changes, { ...record, updatedAt: "2026-03-29T10:00:02Z" });
    if (world.writes > 1) return;
    setTimeout(() => {
      world.stored = { ...from, name: "Theirs" };
    }, 150);
  };
  const saving = saveChanges({ changes: { name: "Mine" }, from }, place);
  await expect.poll(() => contests.state[0]?.parts).toMatchObject([{ mine: "Mine", theirs: "Theirs" }]);
  contests.state[0]!.decide(["mine"]);
  expect(await saving).toMatchObject({ name: "Mine" });
});

test("who is overtaken in the same part at the same moment is asked", async () => {
  const { world, place } = server({ name: "Menu" });
  const from = world.stored;
  const saves = ["Mine", "Theirs"].map((name) => saveChanges({ changes: { name }, from }, place));
  await expect.poll(() => contests.state[0]?.parts).toMatchObject([{ mine: "Mine", theirs: "Theirs" }]);
  contests.state[0]!.decide(["mine"]);
  await Promise.all(saves);
  expect(world.stored).toEqual({ name: "Mine" });
});

test.each([
  { mine: 15, theirs: 5 },
  { mine: "Open", theirs: undefined },
])("$theirs that somebody saved at the same moment is no $mine in the server's words", async (values) => {
  const { world, place } = server({ value: 3 });
  const { write } = place;
  place.write = async (changes, record) => {
    await write(changes, record);
    if (world.writes === 1) world.stored = { value: values.theirs };
  };
  const saving = saveChanges({ changes: { value: values.mine }, from: { value: 3 } }, place);
  await expect.poll(() => contests.state.length).toBe(1);
  contests.state[0]!.decide(["mine"]);
  expect(await saving).toEqual({ value: values.mine });
});

test("what others save while a question is open stays", async () => {
  const { world, place } = server({ name: "Menu", size: 1, rows: ["a"] });
  const from = world.stored;
  world.stored = { ...from, name: "Theirs" };
  const saving = saveChanges({ changes: { name: "Mine", rows: ["a", "b"] }, from }, place);
  await expect.poll(() => contests.state.length).toBe(1);
  world.stored = { ...world.stored, size: 2, rows: ["c", "a"] };
  contests.state[0]!.decide(["mine"]);
  await saving;
  expect(world.stored).toEqual({ name: "Mine", size: 2, rows: ["c", "a", "b"] });
});

test("who goes back to editing has saved nothing", async () => {
  const { world, place } = server({ name: "Theirs" });
  const saving = saveChanges({ changes: { name: "Mine" }, from: { name: "Menu" } }, place);
  await expect.poll(() => contests.state.length).toBe(1);
  contests.state[0]!.decide();
  expect(await saving).toBeUndefined();
  expect(world.writes).toBe(0);
});

test("a save whose answer got lost is stored, a refused one is not", async () => {
  const { world, place } = server({ name: "Menu", size: 1 });
  const from = world.stored;
  world.losesAnswers = true;
  expect(await saveChanges({ changes: { name: "Mine" }, from }, place)).toMatchObject({ name: "Mine" });
  expect(world.writes).toBe(1);
  world.refuses = true;
  await expect(saveChanges({ changes: { size: 2 }, from }, place)).rejects.toThrow("Refused");
});

test("what the server writes in its own way is no reason to save again", async () => {
  const byValue = (text: unknown) =>
    JSON.stringify(
      JSON.parse(String(text)).map(({ icon, ...row }: Fields) => ({ ...(icon ? { icon } : {}), ...row })),
      null,
      2,
    );
  const { world, place } = server({ name: "Menu", rows: '[{"title": "Home"}]' });
  const { write } = place;
  place.write = (changes, { name, rows }) =>
    write(changes, { name: String(name).trim(), rows: byValue(rows) });
  const from = world.stored;
  world.stored = { ...from, rows: '[{"title": "Home"}, {"title": "Theirs"}]' };
  const rows = JSON.stringify([{ title: "Home" }, { title: "Mine", target: "page", icon: "star", id: null }]);
  await saveChanges({ changes: { name: "Menu 2 ", rows }, from }, place);
  expect(world.writes).toBe(1);
  expect(JSON.parse(String(world.stored.rows)).map(({ title }: Fields) => title)).toEqual([
    "Home",
    "Theirs",
    "Mine",
  ]);
});

test("a new order of names is stored, and sent once to a server that keeps none", async () => {
  const { world, place } = server({ form: '{"a":1,"b":2}' });
  const from = world.stored;
  const draft = { changes: { form: '{"b":2,"a":1}' }, from };
  world.refuses = true;
  await expect(saveChanges(draft, place)).rejects.toThrow("Refused");
  world.refuses = false;
  world.losesAnswers = true;
  expect(await saveChanges(draft, place)).toEqual(draft.changes);
  expect(await saveChanges(draft, place)).toEqual(draft.changes);
  expect(world.writes).toBe(1);

  world.losesAnswers = false;
  world.stored = from;
  const { write } = place;
  place.write = (changes) => write(changes, from);
  expect(await saveChanges(draft, place)).toEqual(from);
  expect(world.writes).toBe(2);
});

test("a text that only got a blank is stored, also where the server trims it to what it was", async () => {
  const { world, place } = server({ name: "Menu", size: 1 });
  const { write } = place;
  place.write = (changes, record) => write(changes, { ...record, name: String(record.name).trim() });
  const from = world.stored;
  expect(await saveChanges({ changes: { name: "Menu ", size: 2 }, from }, place)).toEqual({
    name: "Menu",
    size: 2,
  });
  expect(world.writes).toBe(1);
});

test.each([{ answer: "a yes" }, { answer: "lost", failure: new TypeError("Failed to fetch") }])(
  "what the server reads only some seconds after it took it is sent once, its answer being $answer",
  async ({ failure }) => {
    const { world, place } = server({ name: undefined });
    const from = world.stored;
    let writes = 0;
    place.write = async (_changes, record) => {
      writes += 1;
      setTimeout(() => {
        world.stored = record;
      }, 3000);
      if (failure) throw failure;
    };
    vi.useFakeTimers({ shouldAdvanceTime: true });
    const saving = saveChanges({ changes: { name: "Mine" }, from }, place);
    await vi.advanceTimersByTimeAsync(6000);
    expect(await saving).toEqual({ name: "Mine" });
    expect(writes).toBe(1);
    vi.useRealTimers();
  },
);
