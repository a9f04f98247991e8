import { signedOut } from "../server/sessionEvents";
import { Store } from "../support/Store";
import type { ContestedPart } from "./merge";

export type Side = "mine" | "theirs";

/** How a form names and shows a field: the part of its `FieldSpec` that the question needs. */
export type ShownField = {
  path: string;
  title?: string;
  resource?: string;
  kind?: string;
  opts?: unknown;
  config?: Readonly<Record<string, unknown>>;
  /** Says a value in words, where no kind of field does. */
  textOf?: (value: unknown) => string;
};

export type Contest = {
  parts: readonly ContestedPart[];
  fields: readonly ShownField[];
  /** Gets whose version stands in each part; nothing when somebody goes back to editing. */
  decide: (sides?: readonly Side[]) => void;
};

/** The questions that are open. The first of them is shown, over whatever screen there is. */
export const contests = new Store<readonly Contest[]>([]);

/** Asks whose version stands where somebody else has changed the same. */
export function askContest(parts: readonly ContestedPart[], fields: readonly ShownField[] = []) {
  return new Promise<readonly Side[] | undefined>((answer) => {
    const contest: Contest = {
      parts,
      fields,
      decide(sides) {
        contests.set(contests.state.filter((other) => other !== contest));
        answer(sides);
      },
    };
    contests.set([...contests.state, contest]);
  });
}

signedOut.listen(() => {
  for (const { decide } of contests.state) decide();
});
