import { Stack } from "@mui/material";
import { useState } from "react";
import { typeableNumber } from "../../core/support/numbers/numbers";
import { DisplayUnit, storedDisplayUnit } from "./DisplayUnit";
import AmountInput from "./measures/AmountInput";
import UnitSwitch from "./measures/UnitSwitch";
import { typedAmount, weight } from "./measures/units";

type WeightInputProps = {
  /** In kilograms, read until something has been taken or typed. */
  value?: number | string | null;
  /** Always reports kilograms. */
  onChange: (kilograms: number) => void;
};

export default function WeightInput({ value, onChange }: WeightInputProps) {
  const [unit, setUnit] = useState(storedDisplayUnit);
  const [entry, setEntry] = useState<{ amount: number; text: string }>();
  const unitName = unit === DisplayUnit.Metric ? "KG" : "LBS";

  if (!entry && Number(value)) {
    const kilograms = Number(value);
    setEntry(computed(unit === DisplayUnit.Metric ? kilograms : weight.metricToImperial(kilograms)));
  }

  function handleType(text: string) {
    const amount = typedAmount(text, unitName);
    setEntry({ amount, text });
    onChange(unit === DisplayUnit.Metric ? amount : weight.imperialToMetric(amount));
  }

  function handleSwitch(next: DisplayUnit) {
    const convert = next === DisplayUnit.Metric ? weight.imperialToMetric : weight.metricToImperial;
    setUnit(next);
    if (entry) setEntry(computed(convert(entry.amount)));
  }

  return (
    <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
      <UnitSwitch unit={unit} metric="KG" imperial="LBS" onSwitch={handleSwitch} />
      <AmountInput unit={unitName} text={entry?.text ?? ""} onType={handleType} />
    </Stack>
  );
}

function computed(amount: number) {
  return { amount, text: typeableNumber(amount.toFixed(1)) };
}
