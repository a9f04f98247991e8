/*
 * Lets a length be typed in centimetres, in inches, or in feet and inches, and reports it in
 * centimetres. The boxes show the given value until somebody types; from then on their own texts
 * count, so that a half-typed number isn't rewritten by the value that comes back.
 */
import { Stack } from "@mui/material";
import { useState } from "react";
import { typeableNumber } from "../../core/support/numbers/numbers";
import { DisplayUnit, storedDisplayUnit } from "./DisplayUnit";
import AmountInput from "./measures/AmountInput";
import UnitSwitch from "./measures/UnitSwitch";
import { length, typedAmount } from "./measures/units";

type LengthInputProps = {
  /** In centimetres, read until something has been typed. */
  value?: number | string | null;
  opts?: { singleEntry?: boolean };
  /** Always reports centimetres, or nothing where the boxes were emptied. */
  onChange: (centimetres?: number) => void;
};

/** The texts of the boxes: one for centimetres or inches alone, two for feet and inches. */
type Texts = readonly string[];

export default function LengthInput({ value, opts, onChange }: LengthInputProps) {
  const isSingle = Boolean(opts?.singleEntry);
  const [unit, setUnit] = useState(storedDisplayUnit);
  const [typed, setTyped] = useState<Texts>();
  // A value of 0, null or one that is no number leaves the boxes empty.
  const texts = typed ?? (Number(value) ? textsOf(Number(value), unit, isSingle, 4) : undefined);
  const boxes = unit === DisplayUnit.Metric ? ["CM"] : isSingle ? ["IN"] : ["FT", "IN"];
  const shown = texts ?? boxes.map(() => "");

  function handleType(position: number, text: string) {
    const next = shown.with(position, text);
    setTyped(next);
    onChange(centimetresOf(next, boxes));
  }

  function handleSwitch(next: DisplayUnit) {
    setUnit(next);
    // `boxes` still belongs to the unit before the switch, which is the one these texts were typed
    // in. `onChange` isn't called: another unit doesn't change the length, and the rounded texts
    // must not replace it.
    const centimetres = typed && centimetresOf(typed, boxes);
    if (typed) setTyped(centimetres === undefined ? undefined : textsOf(centimetres, next, isSingle, 1));
  }

  return (
    <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
      <UnitSwitch unit={unit} metric="CM" imperial={isSingle ? "IN" : "FT"} onSwitch={handleSwitch} />
      {boxes.map((box, position) => (
        <AmountInput
          key={box}
          unit={box}
          text={shown[position] ?? ""}
          onType={(text) => handleType(position, text)}
        />
      ))}
    </Stack>
  );
}

function centimetresOf(texts: Texts, boxes: readonly string[]): number | undefined {
  // A box that isn't shown has the index -1, so its text is read as empty. With inches alone, feet
  // therefore count as 0 below.
  const amountIn = (box: string) => typedAmount(texts[boxes.indexOf(box)] ?? "", box);
  if (boxes.includes("CM")) return amountIn("CM");
  const [feet, inches] = [amountIn("FT"), amountIn("IN")];
  // One filled box is enough: 5 feet with the inches left empty are converted as 5 and 0.
  return feet === undefined && inches === undefined
    ? undefined
    : length.imperialToMetric(feet ?? 0, inches ?? 0);
}

/**
 * With `digits` 1 an amount is rounded to one decimal; any other number keeps it as it is. Feet
 * and inches side by side ignore `digits`.
 */
function textsOf(centimetres: number, unit: DisplayUnit, isSingle: boolean, digits: number): Texts {
  const [feet, inches, totalInches] = length.metricToImperial(centimetres);
  const text = (amount: number) => typeableNumber(digits === 1 ? amount.toFixed(1) : String(amount));
  if (unit === DisplayUnit.Metric) return [text(centimetres)];
  return isSingle ? [text(totalInches)] : [String(feet), String(inches)];
}
