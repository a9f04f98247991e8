import { calcDate } from "../../../core/programs/programDays";

/** The day of a program, or in how many days it starts; neither when it's over. It ends on the day of its end date. */
export function programPhase(startDate: string, duration: number, now = new Date()) {
  const passed = calcDate(startDate, now) - 1;
  if (passed < 0) return { startsIn: -passed, color: "#E3DEA7" };
  if (passed <= duration) return { day: passed + 1, color: "#9ABD96" };
  return { color: "#ccc" };
}
