import { activeForDate, calcDate, type ProgramDates, processList } from "../../../core/programs/programDays";
import { machineFormat } from "../../../core/support/dates/dates";
import { getPath } from "../../../core/support/documents/paths";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";

export type FallbackSettings = {
  /** Paths into the plan of the member's program: of a text, and of a list of rules that choose one. */
  fallback?: string;
  fallbackRules?: string;
};

type TextRule = { rule?: string; action?: string };

/** What the member's program says for the day when nobody has written anything. */
export function instructionText(
  programs: readonly ProgramDates[],
  { fallback, fallbackRules }: FallbackSettings,
  date: Date,
): string | undefined {
  const [program] = processList(activeForDate(programs, false, machineFormat(date)));
  if (!program) return undefined;
  if (!fallbackRules) return fallback ? asString(getPath(program.jsonBase, fallback)) : undefined;

  const rules = getPath(program.jsonBase, fallbackRules);
  const viewingDay = calcDate(program.startDate!, date) - 1;
  const values = { ...program, meta: { viewingIsFuture: date > new Date(), viewingDay } };
  const fitting = (Array.isArray(rules) ? (rules as TextRule[]) : []).find(({ rule }) =>
    RuleEngine.run(rule, { values }),
  );
  return asString(fitting?.action);
}

const asString = (value: unknown) => (typeof value === "string" ? value : undefined);
