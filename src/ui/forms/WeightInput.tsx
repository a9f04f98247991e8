import { Stack } from "@mui/material";
import { useState } from "react";
import { typeableNumber } from "../../core/support/numbers/numbers";
import { DisplayUnit, storedDisplayUnit } from "./DisplayUnit";
import AmountInput from "./measures/AmountInput";
import UnitSwitch from "./measures/UnitSwitch";
import { typedAmount, weight } from "./measures/units";

type WeightInputProps = {
  /** In kilograms, read until something has been typed. */
  value?: number | string | null;
  /** Always reports kilograms, or nothing where the box was emptied. */
  onChange: (kilograms?: number) => void;
};

export default function WeightInput({ value, onChange }: WeightInputProps) {
  const [unit, setUnit] = useState(storedDisplayUnit);
  const [typed, setTyped] = useState<{ kilograms?: number; text?: string }>();
  const isMetric = unit === DisplayUnit.Metric;
  const unitName = isMetric ? "KG" : "LBS";
  const kilograms = typed ? typed.kilograms : Number(value) || undefined;

  function handleType(text: string) {
    const amount = typedAmount(text, unitName);
    const kilograms = amount === undefined || isMetric ? amount : weight.imperialToMetric(amount);
    setTyped({ kilograms, text });
    onChange(kilograms);
  }

  function handleSwitch(next: DisplayUnit) {
    setUnit(next);
    // What was typed is shown in the other unit.
    setTyped(typed && { kilograms });
  }

  const amount = kilograms === undefined || isMetric ? kilograms : weight.metricToImperial(kilograms);
  const text = typed?.text ?? (amount === undefined ? "" : typeableNumber(amount.toFixed(1)));
  return (
    <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
      <UnitSwitch unit={unit} metric="KG" imperial="LBS" onSwitch={handleSwitch} />
      <AmountInput unit={unitName} text={text} onType={handleType} />
    </Stack>
  );
}
