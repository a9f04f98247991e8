import type { ProgramVariant, SeriesMode } from "../../core/programs/ProgramPlan";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";

const daily: SeriesMode = { query: "DDD", count: 1 };

/** The place of a date in a rotation, the handle of the content that is its turn, and the rotation's id. */
export function getDocumentForMaintenance(
  mode: NonNullable<ProgramVariant["maintenance"]> = daily,
  date: Dayjs | Date | string,
): [index: number, handle: string, id: string | undefined] {
  const { query = "DDD", count, digits = 2, handleBase, id } = mode;
  const index = Number(dayjs(date).format(query)) % Number(count) || 0;
  return [index, `${handleBase}-${String(index + 1).padStart(digits, "0")}`, id];
}
