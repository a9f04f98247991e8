import { rounded } from "../../core/support/numbers/numbers";
import { storedDisplayUnit } from "../../ui/forms/DisplayUnit";
import { length, weight } from "../../ui/forms/measures/units";
import type { DisplayProperty } from "./DisplayProperty";

/** A length or a weight in the member's own unit. */
export default function ConvertedValue({ value, opts }: { value: unknown; opts: DisplayProperty }) {
  const { unit, precision = 1, singleEntry = false } = opts.$capture ?? {};
  const [amount, digits] = [Number(value), Number(precision)];
  if (unit === "mass") return weight.toUnit(amount, storedDisplayUnit(), digits);
  if (unit === "length") return length.toUnit(amount, storedDisplayUnit(), digits, singleEntry);
  return rounded(amount, digits);
}
