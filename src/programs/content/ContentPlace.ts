/** Which task is played, for which day. */
export type ContentPlace = {
  /** The layout that holds the tasks. */
  id: string;
  date?: Date;
  program?: string;
  /** With which the result is written. */
  tracker?: string;
  /** The task in the layout. */
  handle?: string;
  /** "new"; anything else shows what was done before. */
  status?: string;
};

/** Addresses keep the places of what they leave out. */
const isGiven = (segment: string | undefined): segment is string =>
  Boolean(segment) && segment !== "~" && !segment!.startsWith(":");

export type ContentAddress = Partial<Record<Exclude<keyof ContentPlace, "date">, string>> & { date?: string };

export function placeOf(address: ContentAddress): ContentPlace | undefined {
  const { id, date, program, tracker, handle, status } = Object.fromEntries(
    Object.entries(address).filter(([, segment]) => isGiven(segment)),
  ) as ContentAddress;
  if (!id) return undefined;
  const day = date ? new Date(`${date}T12:00`) : undefined;
  return { id, program, tracker, handle, status, date: day && !Number.isNaN(+day) ? day : undefined };
}
