import FieldInput from "../../ui/forms/FieldInput";

type TimeOfDayFieldProps = {
  field: string;
  label: string;
  /** Minutes after midnight. */
  value?: number | null;
  change: (field: string, minutes: number | undefined) => void;
};

const twoDigits = (value: number) => String(value).padStart(2, "0");

export default function TimeOfDayField({ field, label, value, change }: TimeOfDayFieldProps) {
  const shown =
    typeof value === "number" ? `${twoDigits(Math.floor(value / 60))}:${twoDigits(value % 60)}` : "";
  return (
    <FieldInput
      type="time"
      label={label}
      value={shown}
      slotProps={{ inputLabel: { shrink: true } }}
      onChange={({ target }) => {
        const [hour, minute] = target.value.split(":").map(Number);
        change(field, target.value ? hour! * 60 + minute! : undefined);
      }}
    />
  );
}
