import { useIntl } from "react-intl";
import { splitSeconds } from "../capture/time/durations";

const units = { hour: 3600, minute: 60, second: 1 };

type DurationTextProps = { seconds: number; unitDisplay?: "short" | "long" };

/** "1 hr 30 min", or in whole words. */
export default function DurationText({ seconds, unitDisplay = "short" }: DurationTextProps) {
  const { formatNumber } = useIntl();
  const amounts = splitSeconds(seconds, Object.values(units));
  return Object.keys(units)
    .map((unit, index) => ({ unit, amount: amounts[index]! }))
    .filter(({ unit, amount }) => amount > 0 || (unit === "second" && seconds < 1))
    .map(({ unit, amount }) => formatNumber(amount, { style: "unit", unit, unitDisplay }))
    .join(" ");
}
