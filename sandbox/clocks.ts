const clocks = new Map<string, Intl.DateTimeFormat>();

/** What clocks in a time zone show, as "2024-03-10 14:05:00". */
function clockOf(timeZone: string): Intl.DateTimeFormat {
  const clock =
    clocks.get(timeZone) ??
    new Intl.DateTimeFormat("sv-SE", { timeZone, dateStyle: "short", timeStyle: "medium" });
  clocks.set(timeZone, clock);
  return clock;
}

/** The moment at which clocks in a time zone show so many minutes after the midnight of a day. */
export function momentAt(timezone: string, day: string, minutes: number): Date {
  const wanted = Date.parse(`${day}T00:00:00Z`) + minutes * 60_000;
  const aheadAt = (time: number) => Date.parse(`${clockOf(timezone).format(time).replace(" ", "T")}Z`) - time;
  // The first guess may lie on the other side of a change of the clocks.
  return new Date(wanted - aheadAt(wanted - aheadAt(wanted)));
}
