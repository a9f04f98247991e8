import { safeParse } from "../../core/support/documents/safeParse";
import { say } from "../../locales/say";
import { readStep } from "../../streams/inbox/InboxStep";

/** Choices of a workflow that lead to steps which it doesn't have. An entry that goes there is stuck. */
export function lostSteps(body: unknown): string | undefined {
  const definition = safeParse(body as string) as Record<string, { step?: object } | null> | undefined;
  if (!definition) return undefined;
  const isLost = (step?: string) => Boolean(step) && !Object.hasOwn(definition, step!);
  const lost = Object.entries(definition).flatMap(([key, entry]) => {
    const { paths = [], behaviors = [] } = readStep(JSON.stringify(entry?.step ?? {}));
    const targets = [
      ...paths.map(({ step }) => step),
      ...behaviors.flatMap(({ behavior, target }) => (behavior === "automatic" ? target : [])),
    ];
    return targets.filter(isLost).map((step) => `“${key}” → “${step}”`);
  });
  // A new entry begins there.
  if (Object.keys(definition).length > 0 && isLost("start")) lost.unshift("→ “start”");
  if (lost.length === 0) return undefined;
  return say(
    "workflow.lost-steps",
    "These ways lead to steps that don't exist, where entries are stuck: {ways}. Save it all the same?",
    { ways: [...new Set(lost)].join(", ") },
  );
}
