import { dayjs } from "../../../core/support/dates/dates";
import { writersLocale } from "../../../core/support/platform/writersLocale";
import type { DayOrder, Writing } from "./typedDay";

/** How dates are typed into a field that writes them by a pattern: in its own order, or else in that of the person. */
export function ownWriting(pattern: string, latestYear: number): Writing {
  const locale = writersLocale();
  // A region can have its own names: "Jänner" in Austria.
  const languages = [dayjs.locale(), locale, "en", "roman"];
  // Swedes write "1985-05-03", and "3/5 1985".
  const orders = [orderOf(pattern), orderIn(locale, "short"), orderIn(locale, "long")];
  return { languages, orders: orders.filter((order) => order !== undefined), latestYear };
}

/** Nothing for a pattern that writes the month as a word. */
function orderOf(pattern: string): DayOrder | undefined {
  const numbers =
    dayjs("2001-11-22")
      .format(pattern)
      .match(/2001|11|22/g) ?? [];
  const order = numbers.map((number) => ({ 2001: "y", 11: "m", 22: "d" })[number]).join("");
  return order.length === 3 ? (order as DayOrder) : undefined;
}

function orderIn(locale: string, dateStyle: "short" | "long"): DayOrder {
  const parts = new Intl.DateTimeFormat(`${locale}-u-ca-gregory`, { dateStyle }).formatToParts();
  return parts
    .flatMap(({ type }) => (/day|month|year/.test(type) ? type.charAt(0) : []))
    .join("") as DayOrder;
}
