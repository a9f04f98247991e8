/*
 * Checks that two admins' versions of a plan merge cleanly after one or both have renamed a
 * variant that the days refer to. Each case goes through alignNames and then merge with the same
 * settle, so a needless question from either of them shows.
 */
import { expect, test, vi } from "vitest";
import { merge, type Settle } from "../../core/saving/merge";
import programKinds from "../sections/program/programKinds";
import { alignNames } from "./alignNames";

/**
 * The first name is the handle of the first variant; each further one makes a day that refers to a
 * variant by its handle.
 */
const plan = (name: string, ...variants: string[]) => ({
  variants: [
    { handle: name, description: "Walk" },
    { handle: "rest", description: "Rest" },
  ],
  days: variants.map((variant) => ({ title: "Day", single: [{ variant }] })),
});

const from = plan("walk", "walk");
const renamed = plan("stroll", "stroll");

// In the first case their two days that name walk follow to stroll, and the one that names rest
// stays. In the third, stroll is already taken on their side, so nothing is aligned and the merge
// keeps both variants of that name.
test.each<{ when: string; mine: object; theirs: object; both: object; asked?: Settle }>([
  {
    when: "I rename what they name anew",
    mine: renamed,
    theirs: plan("walk", "walk", "rest", "walk"),
    both: plan("stroll", "stroll", "rest", "stroll"),
  },
  {
    when: "they rename what I name anew",
    mine: plan("walk", "walk", "rest", "walk"),
    theirs: renamed,
    both: plan("stroll", "stroll", "rest", "stroll"),
  },
  {
    when: "they have another one of that name by now",
    mine: renamed,
    theirs: { ...from, variants: [...from.variants, { handle: "stroll" }] },
    both: { ...renamed, variants: [...renamed.variants, { handle: "stroll" }] },
  },
  {
    when: "both rename it, and mine stands",
    mine: plan("hike", "hike", "hike"),
    theirs: renamed,
    both: plan("hike", "hike", "hike"),
    asked: ({ mine }) => mine,
  },
  {
    when: "both rename it, and theirs stands",
    mine: plan("hike", "hike", "hike"),
    theirs: renamed,
    both: plan("stroll", "stroll", "stroll"),
    asked: ({ theirs }) => theirs,
  },
])("two admins' names: $when", ({ mine, theirs, both, asked }) => {
  // Without an answer in the case, any question fails the test and says what it was about.
  const settle = vi.fn<Settle>(asked ?? (({ path }) => expect.fail(`asked about ${path}`)));
  const versions = alignNames({ from, mine, theirs }, () => programKinds, settle);
  expect(merge(versions, settle)).toEqual(both);
  // The row appears in the path under its former name, walk. One question settles the handle and
  // all the days with it.
  expect(settle.mock.calls.map(([{ path }]) => path)).toEqual(asked ? [["variants", "walk", "handle"]] : []);
});
