import type { ScheduleSlot } from "./ScheduleEntries";

/** A planned slot keeps its place whether or not it has been done. */
export const slotKey = ({ mapping, dispatch }: ScheduleSlot): string =>
  mapping ?? `unplanned ${dispatch?.id}`;
