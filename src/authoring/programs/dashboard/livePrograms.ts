import type { ListedProgram } from "../../../core/entities/ProgramAdminService";
import type { KindWithDocument } from "../../../core/entities/ProgramKindService";
import { dayjs } from "../../../core/support/dates/dates";
import { compareText } from "../../../core/support/texts/texts";

export type LiveKind = { kind: KindWithDocument; programs: ListedProgram[] };

/** Trainers prepare a program three weeks ahead, and look after its people for six weeks more. */
const daysBefore = 21;
const daysAfter = 42;

/** By local days, also where one of them has 23 or 25 hours. */
export function isLive({ startDate }: ListedProgram, { duration }: KindWithDocument, now: Date): boolean {
  if (!startDate) return false;
  const start = dayjs(startDate).startOf("day");
  const end = start.add((duration ?? 0) + daysAfter, "day");
  return !start.subtract(daysBefore, "day").isAfter(now) && !end.isBefore(now);
}

const byStart = (one: ListedProgram, other: ListedProgram) =>
  compareText(one.startDate ?? "", other.startDate ?? "");

/** The kinds that have live programs, by name, with those programs by their start. */
export function liveKinds(
  programs: readonly ListedProgram[],
  kinds: readonly KindWithDocument[],
  now = new Date(),
): LiveKind[] {
  return [...kinds]
    .sort((one, other) => (one.name ?? "").localeCompare(other.name ?? ""))
    .map((kind) => ({
      kind,
      programs: programs
        .filter((program) => program.programKind === kind.id && isLive(program, kind, now))
        .sort(byStart),
    }))
    .filter((live) => live.programs.length > 0);
}

/** All of them by their start, each with its kind. */
export const liveRuns = (kinds: readonly LiveKind[]) =>
  kinds
    .flatMap(({ kind, programs }) => programs.map((program) => ({ kind, program })))
    .sort((one, other) => byStart(one.program, other.program));

/** One maker of programs puts its own name before theirs. */
export const kindTitle = ({ name }: { name?: string | null }): string => (name ?? "").replace("Tamburo ", "");
