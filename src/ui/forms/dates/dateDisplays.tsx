import { atTime } from "../../../core/support/dates/minutesOfDay";
import { isMissing } from "../../../core/support/documents/isMissing";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import { dateText } from "../text/dateText";

export function DateDisplay({ value, opts, record }: FieldValueDisplayProps) {
  return <>{value ? dateText(value, opts ?? undefined, record) : "----"}</>;
}

export const TimeOffsetDisplay = ({ value }: FieldValueDisplayProps) => (
  <>{isMissing(value) ? "---" : atTime(Number(value))}</>
);
