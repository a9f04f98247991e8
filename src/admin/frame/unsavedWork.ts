import { useEffect } from "react";
import { useStableCallback } from "../../core/support/useStableCallback";

export type UnsavedWork = {
  name?: string;
  /** Answers whether all is stored. */
  save: () => Promise<boolean>;
  discard: () => void;
};

export type LeaveQuestion = { work: UnsavedWork; answer: (isLeaving: boolean) => void };

let work: UnsavedWork | undefined;
let question: LeaveQuestion | undefined;
const listeners = new Set<() => void>();

function ask(next?: LeaveQuestion): void {
  question = next;
  for (const listener of listeners) listener();
}

/** What would be lost if the console showed something else now, and the one question about it. */
export const unsavedWork = {
  get exists(): boolean {
    return work !== undefined;
  },

  question: () => question,

  /** Asks the admin, where there is something to lose, and answers whether to go ahead. */
  async mayLeave(): Promise<boolean> {
    if (!work) return true;
    question?.answer(false);
    const asked = work;
    const isLeaving = await new Promise<boolean>((answer) => ask({ work: asked, answer }));
    ask();
    return isLeaving;
  },

  listen(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

/** Keeps the console from dropping this work without a question. */
export function useUnsavedWork(given: UnsavedWork | undefined): void {
  const save = useStableCallback(given?.save);
  const discard = useStableCallback(given?.discard);
  const isUnsaved = given !== undefined;
  const name = given?.name;
  useEffect(() => {
    if (!isUnsaved) return;
    const mine = { name, save: async () => (await save()) === true, discard };
    work = mine;
    return () => {
      if (work === mine) work = undefined;
    };
  }, [isUnsaved, name, save, discard]);
}
