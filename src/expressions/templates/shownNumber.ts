import { typedNumber } from "../../core/support/numbers";
import { asNumber } from "../conditions/asNumber";

/** The number to show for a stored value. Trackers store numbers as they were typed, also with a decimal comma. */
export function shownNumber(value: unknown): number {
  return typeof value === "string" ? typedNumber(value) : asNumber(value);
}
