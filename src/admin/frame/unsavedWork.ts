import { useEffect } from "react";
import { Store } from "../../core/support/Store";
import { useStableCallback } from "../../core/support/useStableCallback";

export type UnsavedWork = {
  name?: string;
  /** Answers whether all is stored. */
  save: () => Promise<boolean>;
  discard: () => void;
};

export type LeaveQuestion = { work: UnsavedWork; answer: (isLeaving: boolean) => void };

let work: UnsavedWork | undefined;

/** The one question that is open. */
export const leaveQuestion = new Store<LeaveQuestion | undefined>(undefined);

/** What would be lost if the console showed something else now. */
export const unsavedWork = {
  get exists(): boolean {
    return work !== undefined;
  },

  /** Asks the admin, where there is something to lose, and answers whether to go ahead. */
  async mayLeave(): Promise<boolean> {
    if (!work) return true;
    leaveQuestion.state?.answer(false);
    const asked = work;
    return new Promise((resolve) => {
      const answer = (isLeaving: boolean) => {
        leaveQuestion.set(undefined);
        resolve(isLeaving);
      };
      leaveQuestion.set({ work: asked, answer });
    });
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
