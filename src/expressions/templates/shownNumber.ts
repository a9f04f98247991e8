import { formatNumber, type Marks, storedNumber } from "../../core/support/numbers/numbers";
import { plainDigits } from "../../core/support/numbers/plainDigits";
import { asNumber } from "../conditions/asNumber";

/** The number to show for a stored value. Trackers store texts: "1.5", and "3 glasses" too. */
export function shownNumber(value: unknown): number {
  if (typeof value !== "string") return asNumber(value);
  const number = storedNumber(value);
  return Number.isNaN(number)
    ? storedNumber(/^[-+]?\d[\d.,،]*(?=\s|\p{L})/u.exec(plainDigits(value.trim()))?.[0] ?? "-")
    : number;
}

/** A stored value by a number pattern. What was typed without a number stands as it is. */
export function numberText(value: unknown, pattern: string, marks?: Marks): string {
  const number = shownNumber(value);
  return typeof value === "string" && Number.isNaN(number) ? value : formatNumber(number, pattern, marks);
}
