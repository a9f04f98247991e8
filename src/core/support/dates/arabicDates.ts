import arabic from "dayjs/locale/ar";

const units = { s: "second", m: "minute", h: "hour", d: "day", M: "month", y: "year" } as const;
const language = "ar-u-nu-latn";
const distance = new Intl.RelativeTimeFormat(language);

/** By dayjs' names of distances: "m" is one minute, "mm" are several. */
function inWords(count: number, isBare: boolean, name: string, isFuture: boolean): string {
  const unit = units[name[0] as keyof typeof units];
  if (unit === "second" && !isBare) return "الآن";
  const amount = name.length > 1 ? count : 1;
  if (!isBare) return distance.format(isFuture ? amount : -amount, unit);
  return new Intl.NumberFormat(language, { style: "unit", unit, unitDisplay: "long" }).format(amount);
}

const names = ["s", "m", "mm", "h", "hh", "d", "dd", "M", "MM", "y", "yy"];

// Arabic has six plurals, of which dayjs knows one.
Object.assign(arabic, {
  relativeTime: {
    future: "%s",
    past: "%s",
    ...Object.fromEntries(names.map((name) => [name, inWords])),
  },
});
