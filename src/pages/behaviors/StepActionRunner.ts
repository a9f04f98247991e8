import { AppContext } from "../../core/server/AppContext";
import { DataStoreService, type JsonUpdate } from "../../core/server/DataStoreService";
import { Log } from "../../core/support/Log";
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
  /** Runs the entries of a step, and answers whether they are stored. Whoever joined has joined all the same. */
  async runList(
    step: string,
    list: readonly StepAction[] | null | undefined,
    values: object,
  ): Promise<boolean> {
    const updates = (list ?? []).flatMap((entry): JsonUpdate[] => {
      if (entry.step !== step || entry.action !== "setAttribute" || !entry.call) return [];
      const value = StepActionRunner.replaceValues(entry, values);
      // A template that can't be filled says nothing about the attribute, which stays as it is.
      return value === undefined ? [] : [{ path: entry.call, value: JSON.stringify(value) }];
    });
    if (updates.length === 0) return true;
    try {
      await DataStoreService.Instance.setUpdates(AppContext.userId, updates);
      return true;
    } catch (failure) {
      Log.error(failure);
      return false;
    }
  },

  replaceValues: ({ value }: StepAction, values: object): string | undefined =>
    TemplateRenderer.run(value, { id: AppContext.userId }, values),
};
