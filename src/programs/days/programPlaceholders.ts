import type { ProgramDates } from "../../core/programs/programDays";
import { dayjs, machineFormat } from "../../core/support/dates/dates";

type Kind = { duration?: number | null };
type Cohort = { id?: string | null };

/** What the placeholders of a trainer's dashboard stand for: patterns, in the order in which they are replaced. */
export function getRemapElements(
  program?: ProgramDates | null,
  kind?: Kind | null,
  cohort?: Cohort | null,
): Record<string, string> {
  if (!program || !kind) return {};
  const days = Math.trunc(Number(kind.duration ?? 0));
  const start = dayjs(program.startDate);
  const span = `${machineFormat(start.subtract(5, "day"))} to + ${days + 10} days`;
  return {
    "given program\\[%program\\]": "%given",
    "%span": span,
    "%program": program.id ?? "",
    "%cohort": cohort?.id ?? "",
    "%strict": `${program.startDate} to + ${days} days`,
    "%range": span,
    "%start": program.startDate ?? "",
    "%end": machineFormat(start.add(days, "day")),
    "%given": cohort?.id ? `given cohort[${cohort.id}]` : `given program[${program.id}]`,
  };
}
