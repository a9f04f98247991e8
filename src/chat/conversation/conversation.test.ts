/*
 * Checks the pure functions behind the message list with small made-up packets: merging what was
 * read or came live, spreading messages over blocks, and placing footers, days and the unread
 * mark. Lists run from the newest to the oldest, and many checks compare object identity, since an
 * unchanged object is what spares a new drawing.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import type { Packet } from "../transport/Packet";
import { insertLive, mergeNewest } from "./mergePackets";
import { type MessageBlock, regroup } from "./messageBlocks";
import { lastReadKey, messageRow } from "./messageRow";

const minute = 60_000;
const noon = new Date(2024, 4, 1, 12).getTime();

/** A message of that minute; capitals are one's own. */
const packet = (id: string, at = 0, more: Partial<Packet> = {}): Packet => {
  const sender = id === id.toUpperCase() ? "me" : "ann";
  return {
    id,
    key: id,
    time: noon + at * minute,
    userId: sender,
    sourceId: sender,
    sourceKind: "",
    ...more,
  } as Packet;
};
const ids = (packets: readonly Packet[]) => packets.map(({ id }) => id).join("");
/**
 * The last letter is the oldest, at minute 1: "dcba" puts d at 4, c at 3, b at 2 and a at 1.
 */
const list = (text: string) => [...text].map((id, index) => packet(id, text.length - index));

beforeEach(() => {
  AppContext.profile = { id: "me" } as never;
});

describe("a list read anew", () => {
  const known = list("dcba");
  test.each([
    { when: "it has a newer one", read: [packet("e", 5), ...known.slice(0, 2)], shown: "edcba" },
    { when: "one was deleted", read: [known[0]!, known[2]!], shown: "dba" },
    { when: "it is all there is", read: known.slice(0, 2), isWhole: true, shown: "dc" },
    { when: "it lacks one that has just come live", read: known.slice(1, 3), live: true, shown: "dcba" },
  ])("is taken over when $when", ({ read, isWhole = false, live, shown }) => {
    // Only a message with a recent receivedAt may be newer than all that was read and still stay.
    // Here d came one second before the reading; without that time it would count as deleted.
    const before = live ? [{ ...known[0]!, receivedAt: noon }, ...known.slice(1)] : known;
    expect(ids(mergeNewest(before, read, { isWhole, now: noon + 1000 }))).toBe(shown);
  });

  test.each([{ body: "Corrected" }, { attachmentId: "processed" }])(
    "draws nothing anew that is on screen, unless it says something else by now: %o",
    (change) => {
      const changed = { ...known[0]!, ...change };
      const withFile = { ...known[1]!, attachmentId: "named live" };
      // The c that was read names no file, while the one on screen has one from the live
      // connection. That is no difference, so the object on screen has to stay.
      const read = [changed, ...list("c")];
      const [first, second] = mergeNewest([known[0]!, withFile], read, { isWhole: false, now: noon });
      expect(first).toBe(changed);
      expect(second).toBe(withFile);
    },
  );
});

test("a live message comes once, at its time", () => {
  const known = list("dcba");
  // Minute 2.5 lies between c at 3 and b at 2.
  expect(ids(insertLive(known, packet("x", 2.5)))).toBe("dcxba");
  expect(insertLive(known, packet("c", 3))).toBe(known);
});

test("a change concerns the block that it happens in", () => {
  const newestFirst = Array.from({ length: 100 }, (_, index) => packet(`p${index}`, -index));
  // Blocks hold 30 messages and fill from the oldest, so these 100 give blocks of 30, 30, 30 and
  // 10.
  const blocks = regroup([], newestFirst);
  const all = (list: readonly MessageBlock[]) => list.flatMap(({ packets }) => packets);

  const steps = {
    "a new message": [packet("new", 1), ...newestFirst],
    "older ones": [
      ...newestFirst,
      ...Array.from({ length: 40 }, (_, index) => packet(`o${index}`, -200 - index)),
    ],
    "a deletion": newestFirst.filter((_, index) => index !== 50),
    "some that were missed": [
      ...newestFirst.slice(0, 50),
      ...Array.from({ length: 70 }, (_, index) => packet(`m${index}`, -50)),
      ...newestFirst.slice(50),
    ],
  };
  for (const [step, changed] of Object.entries(steps)) {
    const next = regroup(blocks, changed);
    expect(all(next), step).toEqual([...changed].reverse());
    expect(new Set(next.map(({ id }) => id)).size, step).toBe(next.length);
    // Counts the earlier blocks that are not the same object any more. Deleting p50, for example,
    // replaces only the block from p69 to p40, and older messages go into new blocks and replace
    // none.
    expect(blocks.filter((block) => !next.includes(block)).length, step).toBeLessThan(2);
  }
});

describe("who wrote, and when", () => {
  // The pause has to be shorter than five minutes: 4 minutes join the messages, 5.1 do not. The
  // capital B is one's own message and thus another sender.
  test.each([
    { when: "nothing follows", hasFooter: true },
    { when: "the same person goes on at once", newer: packet("b", 4), hasFooter: false, isConnected: true },
    { when: "the same person goes on later", newer: packet("b", 5.1), hasFooter: true },
    { when: "somebody else answers", newer: packet("B", 1), hasFooter: true },
  ])("stands under a message when $when: $hasFooter", ({ newer, hasFooter, isConnected = false }) => {
    expect(messageRow(packet("a"), undefined, newer)).toMatchObject({ hasFooter, isConnected });
  });

  test("stands under none of one's own", () => {
    expect(messageRow(packet("A")).hasFooter).toBe(false);
  });

  test("a new day stands above its first message", () => {
    // 24 * 60 minutes after noon on May 1 is noon on May 2. Without an older neighbour no day
    // would be given.
    expect(messageRow(packet("b", 24 * 60), packet("a")).day).toBe("Thursday, May 2, 2024");
    expect(messageRow(packet("b", 5), packet("a")).day).toBeUndefined();
  });
});

// With "dCba" and mark 2.5, b at minute 2 is the newest one read of others and d the oldest
// unread, so the line stands above one's own C. In "DCba" nothing of others is unread, and b
// itself is the answer. Mark 0.5 lies before every message and gives none.
test.each([
  { messages: "dCba", mark: 2.5, below: "C" },
  { messages: "DCba", mark: 2.5, below: "b" },
  { messages: "dCba", mark: 0.5, below: undefined },
  { messages: "dCba", mark: 9, below: "d" },
])("what is unread in $messages since minute $mark begins below $below", ({ messages, mark, below }) => {
  expect(lastReadKey(list(messages), noon + mark * minute)).toBe(below);
});
