import { AppContext } from "../../core/server/AppContext";
import { DataStoreService } from "../../core/server/DataStoreService";

/** What an org wants to happen at a step: "setAttribute" writes a value into the person's data store. */
export type StepBehavior = { step?: string; action?: string; call?: string; value?: string };

/** Runs the entries for what follows a finished step. Their values are templates over `values`. */
export async function runPostSteps(behavior: StepBehavior[] = [], values: object): Promise<void> {
  const attributes = behavior.filter(
    ({ step, action, call }) => step === "post" && action === "setAttribute" && call,
  );
  if (attributes.length === 0) return;
  const { TemplateRenderer } = await import("../../expressions/templates/TemplateRenderer");
  const user = { id: AppContext.userId };
  const pairs = attributes.map(({ call = "", value = "" }): [string, unknown] => [
    call,
    TemplateRenderer.run(value, user, values),
  ]);
  await DataStoreService.Instance.setTuples(AppContext.userId, pairs);
}
