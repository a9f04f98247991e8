import type { ReactNode } from "react";
import { signedOut } from "../server/sessionEvents";
import type { Visit } from "../server/Visit";
import { nextId } from "../support/records/ids";
import { Store } from "../support/state/Store";
import type { ContestedPart, Settle } from "./merge";

export type Side = "mine" | "theirs";

/** How a form names and shows a field: the part of its `FieldSpec` that the question needs. */
export type ShownField = {
  path: string;
  title?: string;
  resource?: string;
  kind?: string;
  opts?: unknown;
  config?: Readonly<Record<string, unknown>>;
  /** Draws a value that no kind of field shows. */
  show?: (value: unknown) => ReactNode;
};

export type ContestOptions = {
  /** How the question names and shows what two people changed. */
  fields?: readonly ShownField[];
  /** Mostly the same person changes it, on another device: the question speaks of nobody else. */
  isPersonal?: boolean;
  /** It was changed by a press or a drag: nobody goes back to editing. */
  isFormless?: boolean;
  /** Another org can be open by the time of the question. */
  visit?: Visit;
};

export type Contest = {
  id: number;
  parts: readonly ContestedPart[];
  fields: readonly ShownField[];
  isPersonal: boolean;
  isFormless: boolean;
  visit?: Visit;
  /** Gets whose version stands in each part; nothing when somebody goes back to editing. */
  decide: (sides?: readonly Side[]) => void;
};

/** The questions that are open. The first of them is shown, over whatever screen there is. */
export const contests = new Store<readonly Contest[]>([]);

/**
 * Merges two people's changes, and asks whose version stands where both changed the same part. Answers nothing when the
 * person goes back to editing.
 */
export async function mergeAsking<Result>(
  merged: (settle: Settle) => Result,
  { fields = [], isPersonal = false, isFormless = false, visit }: ContestOptions = {},
): Promise<{ result: Result; wasAsked: boolean } | undefined> {
  const parts: ContestedPart[] = [];
  const result = merged((part) => {
    parts.push(part);
    return part.mine;
  });
  if (parts.length === 0) return { result, wasAsked: false };
  const sides = await new Promise<readonly Side[] | undefined>((answer) => {
    const contest: Contest = {
      id: nextId(),
      parts,
      fields,
      isPersonal,
      isFormless,
      visit,
      decide(chosen) {
        contests.set(contests.state.filter((other) => other !== contest));
        answer(chosen);
      },
    };
    contests.set([...contests.state, contest]);
  });
  const answers = sides?.values();
  return answers && { result: merged((part) => part[answers.next().value ?? "mine"]), wasAsked: true };
}

signedOut.listen(() => {
  for (const { decide } of contests.state) decide();
});
