import { useIntl } from "react-intl";
import { durationMask, splitSeconds } from "../capture/time/durations";

const names = { 3600: "hour", 60: "minute", 1: "second" } as Record<number, string>;

/** "1 hr 30 min", in the units in which it was entered. */
export default function DurationText({ seconds, format }: { seconds: number; format?: string }) {
  const { formatNumber } = useIntl();
  const { units } = durationMask(format, seconds);
  const amounts = splitSeconds(seconds, units).map((amount, index) => ({
    amount,
    unit: names[units[index]!]!,
  }));
  const told = amounts.filter(({ amount }) => amount > 0);
  return (told.length > 0 ? told : amounts.slice(-1))
    .map(({ amount, unit }) => formatNumber(amount, { style: "unit", unit, unitDisplay: "short" }))
    .join(" ");
}
