import { useEffect } from "react";
import { Store } from "../../core/support/state/Store";
import { useStableCallback } from "../../core/support/state/useStableCallback";

type UnsavedWork = {
  name?: string;
  /** It can't be discarded any more; `save` waits for the answer. */
  isSaving?: boolean;
  /** Answers whether all is stored. */
  save: () => Promise<boolean>;
  discard: () => void;
};

type LeaveQuestion = { work: UnsavedWork; answer: (isLeaving: boolean) => void };

/** A dialog's comes on top of that of the page below it. */
let works: readonly UnsavedWork[] = [];

/** The one question that is open. */
export const leaveQuestion = new Store<LeaveQuestion | undefined>(undefined);

/** What would be lost if the console showed something else now. */
export const unsavedWork = {
  get exists(): boolean {
    return works.length > 0;
  },

  /** Asks the admin, where there is something to lose, and answers whether to go ahead. */
  async mayLeave(): Promise<boolean> {
    const asked = works.at(-1);
    if (!asked || (asked.isSaving && (await asked.save()))) return true;
    leaveQuestion.state?.answer(false);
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
  const { name, isSaving } = given ?? {};
  useEffect(() => {
    if (!isUnsaved) return;
    const mine = { name, isSaving, save: async () => (await save()) === true, discard };
    works = [...works, mine];
    return () => {
      works = works.filter((work) => work !== mine);
    };
  }, [isUnsaved, name, isSaving, save, discard]);
}
