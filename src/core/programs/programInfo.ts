import { AppContext } from "../server/AppContext";
import { dayjs } from "../support/dates/dates";
import { calcDate, calcMetaData, type ProgramDates } from "./programDays";

type NamedProgram = ProgramDates & { baseName?: string | null };

/** The first program that runs on the date. Where none does, one that ended on the day before. */
export function programForDate<Program extends ProgramDates>(
  programs: readonly Program[],
  date: string | Date | null | undefined,
): Program | undefined {
  if (!date) return undefined;
  const find = (grace: number) =>
    programs.find(({ startDate, duration }) => {
      const day = calcDate(startDate ?? Number.NaN, date);
      return day >= 1 && day <= (duration ?? 0) + grace;
    });
  return find(0) ?? find(1);
}

/**
 * Which program day a new dispatch of the member belongs to, as [text, program id]. A task that was started from a
 * program's day brings its own program and date, which count once.
 */
export function programInfo(programs: readonly NamedProgram[]): [status: string, id?: string | null] | [] {
  const started = AppContext.getProgramContext<NamedProgram>();
  if (started?.baseName) {
    AppContext.clearProgramContext();
    return dayOf(started, AppContext.getProgramDate());
  }
  const program = programForDate(programs, new Date());
  return program ? dayOf(program) : [];
}

function dayOf(program: NamedProgram, date?: string): ReturnType<typeof programInfo> {
  const { programDay } = calcMetaData(program, dayjs(date));
  return programDay ? [`${program.baseName} | Day ${programDay}`, program.id] : [];
}
