import { calcDate } from "../../../core/programs/programDays";

/** How far a program is, in a word and a colour. It ends on the day of its end date. */
export function programPhase(startDate: string, duration: number, now = new Date()) {
  const passed = calcDate(startDate, now) - 1;
  if (passed < 0) return { text: `in ${-passed} days`, color: "#E3DEA7" };
  if (passed <= duration) return { text: String(passed + 1), color: "#9ABD96" };
  return { text: "finished", color: "#ccc" };
}
