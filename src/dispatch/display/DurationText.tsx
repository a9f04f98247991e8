import { useIntl } from "react-intl";
import { splitSeconds } from "../capture/time/durations";

const units = { hour: 3600, minute: 60, second: 1 };

/** "1 hr 30 min" */
export default function DurationText({ seconds }: { seconds: number }) {
  const { formatNumber } = useIntl();
  const amounts = splitSeconds(seconds, Object.values(units));
  return Object.keys(units)
    .map((unit, index) => ({ unit, amount: amounts[index]! }))
    .filter(({ unit, amount }) => amount > 0 || (unit === "second" && seconds < 1))
    .map(({ unit, amount }) => formatNumber(amount, { style: "unit", unit, unitDisplay: "short" }))
    .join(" ");
}
