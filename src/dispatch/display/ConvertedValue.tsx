import { rounded } from "../../core/support/numbers/numbers";
import { storedDisplayUnit } from "../../ui/forms/DisplayUnit";
import { length, weight } from "../../ui/forms/measures/units";
import type { DisplayProperty } from "./DisplayProperty";

/** A length or a weight in the member's own unit. */
export default function ConvertedValue({ value, opts }: { value: unknown; opts: DisplayProperty }) {
  const { as, precision = 1, singleEntry = false } = opts.$capture ?? {};
  // Its field takes a length, too, unless the schema says otherwise.
  const unit = opts.$capture?.unit ?? (as === "convert" ? "length" : undefined);
  const [amount, digits] = [Number(value), Number(precision)];
  if (unit === "mass") return weight.toUnit(amount, storedDisplayUnit(), digits);
  if (unit === "length") return length.toUnit(amount, storedDisplayUnit(), digits, singleEntry);
  return rounded(amount, digits);
}
