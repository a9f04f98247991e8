import FieldInput from "../../ui/forms/FieldInput";

type DateRangeFieldProps = {
  /** "YYYY-MM-DD". */
  start?: string | null;
  end?: string | null;
  onChange: (start: string | null, end: string | null) => void;
};

/** From one day to another. The end is never before the start. */
export default function DateRangeField({ start, end, onChange }: DateRangeFieldProps) {
  const day = (
    label: string,
    value: string | null | undefined,
    limits: object,
    change: (day: string | null) => void,
  ) => (
    <FieldInput
      type="date"
      label={label}
      value={value ?? ""}
      slotProps={{ inputLabel: { shrink: true }, htmlInput: limits }}
      onChange={({ target }) => change(target.value || null)}
    />
  );
  return (
    <>
      {day("From", start, { max: end ?? undefined }, (from) =>
        onChange(from, from && end && end < from ? from : (end ?? null)),
      )}
      {day("To", end, { min: start ?? undefined }, (to) =>
        onChange(to && start && to < start ? to : (start ?? null), to),
      )}
    </>
  );
}
