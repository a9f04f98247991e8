import type { ManipulateType } from "dayjs";
import type { MessageDescriptor } from "react-intl";
import { dayjs, machineFormat } from "../../../core/support/dates/dates";

const names: Record<string, MessageDescriptor> = {
  today: { id: "button.today", defaultMessage: "Today" },
  "-1 d": { id: "button.yesterday", defaultMessage: "Yesterday" },
  "+1 d": { id: "button.tomorrow", defaultMessage: "Tomorrow" },
  "-1 w": { id: "button.lastWeek", defaultMessage: "Last week" },
  "-1 m": { id: "button.lastMonth", defaultMessage: "Last month" },
};
const spans: Record<string, MessageDescriptor> = {
  d: { id: "dateSpan.d", defaultMessage: "{count, plural, one {# day} other {# days}}" },
  w: { id: "dateSpan.w", defaultMessage: "{count, plural, one {# week} other {# weeks}}" },
  m: { id: "dateSpan.m", defaultMessage: "{count, plural, one {# month} other {# months}}" },
};
const units: Record<string, ManipulateType> = { d: "day", w: "week", m: "month" };

type QuickDate = { date: string; label: MessageDescriptor; count?: number };

/** The day that "today" or a distance such as "-1 d" means. An entry that means none gives none. */
export function quickDate(entry: string): QuickDate | undefined {
  if (entry === "today") return { date: machineFormat(dayjs()), label: names.today! };
  const [, sign, digits, unit = ""] = /^\s*([+-]?)(\d+)\s+([dwm])\s*$/.exec(entry) ?? [];
  if (!units[unit]) return undefined;
  const count = Number(`${sign}${digits}`);
  const label = names[`${sign || "+"}${digits} ${unit}`] ?? spans[unit]!;
  return { date: machineFormat(dayjs().add(count, units[unit])), label, count };
}
