import { afterEach, expect, test, vi } from "vitest";
import { AppContext } from "../server/AppContext";
import { Refusal } from "../server/Refusal";
import { SessionOwner } from "../server/SessionOwner";
import { Visit } from "../server/Visit";
import { EditedRecord } from "./EditedRecord";
import { contests } from "./mergeAsking";

type Menu = { id: string; name: string; rows: string; updatedAt: string };

/** The same numbers in each run. */
function randomFrom(seed: number) {
  let state = seed * 7919;
  return () => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}

const pause = (ms: number) => new Promise((goOn) => setTimeout(goOn, ms));
const wordsIn = (value: unknown) => new Set(JSON.stringify(value ?? "").match(/[a-c]\d+z/g));

/** Three admins change one menu on a line that fails. Answers which saved words are gone that nobody gave up. */
async function editTogether(seed: number): Promise<string[]> {
  const random = randomFrom(seed);
  vi.spyOn(Math, "random").mockImplementation(random);
  const happens = (chance: number) => random() < chance;
  const line = () => pause(20 + random() * 150);
  const rows = ["Home", "Days", "Inbox", "Chat", "Plan"].map((title) => ({ title, icon: `${title}.svg` }));
  const stamp = () => new Date().toISOString();
  let stored: Menu = { id: "menu", name: "Menu", rows: JSON.stringify(rows), updatedAt: stamp() };

  const saved = new Set<string>();
  const replaced = new Set<string>();
  const replace = (before: unknown, after: unknown) => {
    for (const word of wordsIn(before)) if (!wordsIn(after).has(word)) replaced.add(word);
  };

  const edit = async (admin: string) => {
    const place = {
      visit: Visit.now(),
      kind: "record" as const,
      key: `${seed}/${admin}`,
      async read() {
        await line();
        const read = stored;
        await line();
        if (happens(0.02)) throw new Error("No answer");
        return read;
      },
      async write(_: unknown, record: Menu) {
        await line();
        if (happens(0.06)) throw new Refusal("Refused");
        stored = { ...record, updatedAt: stamp() };
        await line();
        if (happens(0.12)) throw new Error("No answer");
      },
    };
    const edited = new EditedRecord<Menu>(place, stored);
    let count = 0;
    const type = () => {
      const { record, change } = edited.draft();
      count += 1;
      const word = `${admin}${count}z`;
      saved.add(word);
      if (happens(0.2)) {
        replace(record.name, word);
        return change({ name: word });
      }
      const list = JSON.parse(record.rows) as typeof rows;
      const row = list[Math.floor(random() * list.length)]!;
      replace(row.title, word);
      row.title = word;
      change({ rows: JSON.stringify(list) });
    };
    for (let saves = 0; saves < 8; saves += 1) {
      type();
      await pause(random() * 600);
      const saving = edited.draft().save();
      await pause(random() * 500);
      if (happens(0.5)) type();
      await saving;
      while (edited.draft().isChanged) await edited.draft().save();
    }
  };

  let latest = 0;
  const stopListening = contests.listen(() => {
    const contest = contests.state.at(-1);
    if (!contest || contest.id === latest) return;
    latest = contest.id;
    const sides = contest.parts.map(({ mine, theirs }) => {
      const isMine = happens(0.5);
      replace(isMine ? theirs : mine, isMine ? mine : theirs);
      return isMine ? ("mine" as const) : ("theirs" as const);
    });
    setTimeout(() => contest.decide(sides), 300);
  });
  await Promise.all(["a", "b", "c"].map(edit));
  await pause(5000);
  stopListening();
  return [...saved].filter((word) => !replaced.has(word) && !wordsIn(stored).has(word));
}

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test("whatever several people save at once, on a line that fails, nothing that was saved gets lost", async () => {
  SessionOwner.Instance.enter("ann@example.com", "token", "t1");
  AppContext.profile = { id: "ann" };
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.useFakeTimers();
  const lost: Record<number, string[]> = {};
  for (let seed = 1; seed <= 40; seed += 1) {
    let isDone = false;
    const run = editTogether(seed).finally(() => {
      isDone = true;
    });
    while (!isDone) await vi.advanceTimersByTimeAsync(100);
    const words = await run;
    if (words.length > 0) lost[seed] = words;
  }
  expect(lost).toEqual({});
}, 60_000);
