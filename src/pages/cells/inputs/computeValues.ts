import { mergeDeep } from "../../../core/support/documents/mergeDeep";
import { storedNumber } from "../../../core/support/numbers/numbers";
import { ChartCompute } from "../../../expressions/charts/ChartCompute";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";
import { answersIn } from "../../host/formFields";

export type ComputeSettings = {
  rules?: { text?: string; key?: string; success?: unknown; fail?: unknown }[];
  expressions?: { text?: string | string[]; key?: string }[];
  merge?: object;
};

type Values = Record<string, unknown>;

/**
 * What the rules and expressions make of the page's values: `written` goes back to the page, `values` is the whole.
 * Rules look at the values as they were; an expression also sees the results before it.
 */
export function computeValues(
  settings: ComputeSettings,
  shared: Values,
): { written: Values; values: Values } {
  const written: Values = {};
  for (const { text, key, success, fail } of settings.rules ?? []) {
    if (key) written[key] = asBoolean(RuleEngine.run(text, { values: answersIn(shared) }) ? success : fail);
  }
  for (const { text = "", key } of settings.expressions ?? []) {
    if (!key) continue;
    const result = ChartCompute.compileAndCompute(
      [text].flat().join(""),
      numbersOf({ ...shared, ...written }),
    );
    // What divides by 0 fails, too.
    written[key] = typeof result === "number" && !Number.isFinite(result) ? 0 : (result ?? 0);
  }
  return { written, values: mergeDeep({ ...shared, ...written }, settings.merge ?? {}) };
}

/** Documents write yes and no as texts. */
const asBoolean = (value: unknown): unknown => (value === "true" ? true : value === "false" ? false : value);

/** Expressions reckon with numbers, also with those that somebody typed; true is 1 and false is 0. */
const numbersOf = (values: Values): Values =>
  Object.fromEntries(
    Object.entries(values).flatMap(([key, value]) => {
      const number = typeof value === "string" && value.trim() ? storedNumber(value) : value;
      const isNumber = typeof number === "boolean" || (typeof number === "number" && !Number.isNaN(number));
      return isNumber ? [[key, Number(number)]] : [];
    }),
  );
