/** The moment at which clocks in a time zone show so many minutes after the midnight of a day. */
export function momentAt(timezone: string, day: string, minutes: number): Date {
  const wanted = Date.parse(`${day}T00:00:00Z`) + minutes * 60_000;
  const clock = new Intl.DateTimeFormat("sv-SE", {
    timeZone: timezone,
    dateStyle: "short",
    timeStyle: "medium",
  });
  const aheadAt = (time: number) => Date.parse(`${clock.format(time).replace(" ", "T")}Z`) - time;
  // The first guess may lie on the other side of a change of the clocks.
  return new Date(wanted - aheadAt(wanted - aheadAt(wanted)));
}
