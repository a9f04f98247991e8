import { Checkbox } from "@mui/material";

type ConfirmBoxProps = {
  label: string;
  isSet: boolean;
  isLocked?: boolean;
  onChange: (isSet: boolean) => void;
};

export default function ConfirmBox({ label, isSet, isLocked, onChange }: ConfirmBoxProps) {
  return (
    <Checkbox
      checked={isSet}
      disabled={isLocked}
      onChange={(event) => onChange(event.target.checked)}
      slotProps={{ input: { "aria-label": label } }}
      sx={{ ml: -1 }}
    />
  );
}
