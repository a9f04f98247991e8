import type { Dayjs } from "../../core/support/dates/dates";
import { camelCase } from "../../core/support/texts/texts";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import type { Dispatch } from "../record/Dispatch";

export type DietRule = { rule?: string | null; tracker?: string | null };

/**
 * How many of the named things, as the meals of a day, the entries mention. The first rule that holds for the user
 * and the date says in which tracker they are written.
 */
export function processDietRules(
  userId: string,
  date: Dayjs | Date | string,
  rules: readonly DietRule[],
  names: readonly string[],
  dispatches: readonly Dispatch[],
): number {
  const decisive = rules.find(({ rule }) => RuleEngine.run(rule, { userId, date }));
  if (!decisive) return 0;
  const prefixes = names.map(camelCase);
  const found = dispatches
    .filter(({ trackerHandle }) => trackerHandle === decisive.tracker)
    .flatMap(({ values = {} }) => Object.keys(values).flatMap((key) => testMeal(key, prefixes, values)));
  return new Set(found).size;
}

/** The names with which the key of a filled-in value begins. Numbers are amounts and say nothing of a meal. */
export function testMeal(key: string, names: readonly string[], values: Record<string, unknown>): string[] {
  const value = values[key];
  const isFilled = typeof value === "object" && value ? Object.keys(value).length > 0 : Boolean(value);
  return isFilled && typeof value !== "number" ? names.filter((name) => key.startsWith(name)) : [];
}
