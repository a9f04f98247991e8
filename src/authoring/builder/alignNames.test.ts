import { expect, test } from "vitest";
import type { Versions } from "../../core/saving/merge";
import { merge } from "../../core/saving/merge";
import programKinds from "../sections/program/programKinds";
import { alignNames } from "./alignNames";

const plan = (name: string, ...variants: string[]) => ({
  variants: [
    { handle: name, description: "Walk" },
    { handle: "rest", description: "Rest" },
  ],
  days: variants.map((variant) => ({ title: "Day", single: [{ variant }] })),
});

const from = plan("walk", "walk");
const renamed = plan("stroll", "stroll");

test.each<{ when: string; mine: object; theirs: object; both: object }>([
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
])("two admins' names: $when", ({ mine, theirs, both }) => {
  const versions: Versions<object> = alignNames({ from, mine, theirs }, () => programKinds);
  expect(merge(versions, ({ path }) => expect.fail(`asked about ${path}`))).toEqual(both);
});
