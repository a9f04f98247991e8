import { AppContext } from "../../core/server/AppContext";
import { DataStoreService, type JsonUpdate } from "../../core/server/DataStoreService";
import { storedMarks } from "../../core/support/numbers/numbers";
import { TemplateRenderer } from "../../expressions/templates/TemplateRenderer";

/** What an org wants to happen at a step: "setAttribute" writes a value into the person's data document. */
export type StepAction = {
  /** "post" is what follows when somebody has joined. */
  step?: string;
  action?: string;
  /** The place in the document. */
  call?: string;
  /** A template over what the step knows. */
  value?: string;
};

export const StepActionRunner = {
  /** Runs the entries of a step. Rejects unless they are stored: whoever joined has joined all the same. */
  async runList(step: string, list: readonly StepAction[] | null | undefined, values: object): Promise<void> {
    const updates = (list ?? []).flatMap((entry): JsonUpdate[] => {
      if (entry.step !== step || entry.action !== "setAttribute" || !entry.call) return [];
      const value = StepActionRunner.replaceValues(entry, values);
      // A template that can't be filled says nothing about the attribute, which stays as it is.
      return value === undefined ? [] : [{ path: entry.call, value: JSON.stringify(value) }];
    });
    if (updates.length > 0) await DataStoreService.Instance.setUpdates(AppContext.userId, updates);
  },

  replaceValues: ({ value }: StepAction, values: object): string | undefined =>
    TemplateRenderer.run(value, { id: AppContext.userId }, values, storedMarks),
};
