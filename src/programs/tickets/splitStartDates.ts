import type { ProgramDates } from "../../core/programs/programDays";
import { dayjs } from "../../core/support/dates/dates";

type SplitStartDates<Run> = { offered: Run[]; clashing: Run[]; enrolled: Run[] };

/** Sorts the upcoming runs of a kind by whether the member's own programs leave room for them. */
export function splitStartDates<Run extends ProgramDates>(
  upcoming: readonly Run[],
  own: readonly ProgramDates[] = [],
): SplitStartDates<Run> {
  const split: SplitStartDates<Run> = { offered: [], clashing: [], enrolled: [] };
  for (const run of [...upcoming].sort((a, b) => (a.startDate ?? "").localeCompare(b.startDate ?? ""))) {
    if (own.some(({ id }) => id === run.id)) split.enrolled.push(run);
    else if (own.some((program) => clashes(run, program))) split.clashing.push(run);
    else split.offered.push(run);
  }
  return split;
}

/** A run may lie within a longer program, but none begins or ends while the run goes on. */
function clashes(run: ProgramDates, program: ProgramDates): boolean {
  const [runStart, runEnd] = windowOf(run);
  return windowOf(program).some((edge) => !edge.isBefore(runStart) && edge.isBefore(runEnd));
}

/** Its first day, and the one after its last. */
function windowOf({ startDate, duration }: ProgramDates) {
  const start = dayjs(startDate).startOf("day");
  return [start, start.add(duration ?? 0, "day")] as const;
}
