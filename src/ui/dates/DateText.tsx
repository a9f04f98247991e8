import type { Dayjs } from "../../core/support/dates/dates";
import { useMinute } from "../../core/support/dates/useMinute";
import { DateTextFormat } from "./DateTextFormat";

type DateTextProps = { date?: Dayjs | string | number | null; format?: string; className?: string };

export default function DateText({ date, format, className }: DateTextProps) {
  useMinute();
  if (!date) return null;
  return <span className={className}> {DateTextFormat.format(format, date)}</span>;
}
