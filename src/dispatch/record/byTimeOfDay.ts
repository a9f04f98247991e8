type Timed = { startTime?: string | null };

/** Sorts what stands under one day: by the reader's clock, what has no time first. */
export function byTimeOfDay(one: Timed, other: Timed): number {
  return minuteOfDay(one) - minuteOfDay(other);
}

function minuteOfDay({ startTime }: Timed): number {
  if (!startTime) return -1;
  const start = new Date(startTime);
  return start.getHours() * 60 + start.getMinutes();
}
