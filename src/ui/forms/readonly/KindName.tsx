import type { FieldWidgetProps } from "../FieldWidgetProps";

/** Stands for a field that can't be filled in here: its kind is unknown, or only ever shown. */
export default function KindName({ display, className }: FieldWidgetProps) {
  return <div className={className}>{display}</div>;
}
