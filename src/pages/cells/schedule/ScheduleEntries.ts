import { type OpenSide, TimeRanges } from "../../../core/support/dates/TimeRanges";
import type { Dispatch, DispatchValues } from "../../../dispatch/record/Dispatch";

/** An activity of the day, as an org's page lists them. */
export type ScheduleEntry = {
  /** Under this key the planned dispatch holds the activity's hours, such as "8-12.5". */
  attribute?: string;
  title?: string;
  color?: string;
  icon?: string;
  /** Before a single time. */
  prefix?: string;
  /** What a single hour means: the day until then, or from then on. */
  direction?: OpenSide;
  /** With which members write what they did. */
  tracker?: string;
  /** Decides by its values whether an activity is done. */
  complete?: string;
  iconComplete?: string;
  iconAdhoc?: string;
  iconPending?: string;
  iconProgress?: string;
};

/** An activity that was planned, done, or both. */
export type ScheduleSlot = ScheduleEntry & {
  /** The key of its hours in the plan; none when it wasn't planned. */
  mapping?: string;
  startPlanned?: string;
  startActual?: string;
  start: number;
  dispatch?: Dispatch;
  /** What the plan says of a repeated activity beside its hours. */
  data?: DispatchValues;
  displayId?: string;
};

const repeat = /\w(?:-dynamic-|_dynamic_)\d+$/;
const repeats = /(?:-dynamic-|_dynamic_)\d+/g;

export const ScheduleEntries = {
  /** The day in the order of its hours. Each activity answers at most one planned slot. */
  entries(
    schedule: readonly ScheduleEntry[],
    activities: readonly Dispatch[],
    plan?: Dispatch,
  ): ScheduleSlot[] {
    const extra = repeatedSlots(plan?.values);
    const planned = schedule.flatMap((entry) => {
      const keys = [entry.attribute ?? "", ...(extra.keys.get(entry.attribute ?? "") ?? [])];
      return keys.map((key) => ScheduleEntries.process(entry, key, activities, plan, extra.data));
    });
    const slots = planned.filter(({ startPlanned, startActual }) => startPlanned || startActual);
    const answered = new Set(slots.map(({ dispatch }) => dispatch));
    const unplanned = activities.flatMap((dispatch): ScheduleSlot[] => {
      const entry = schedule.find(({ attribute }) => attribute && attribute === dispatch.values?.activity);
      if (!entry || answered.has(dispatch)) return [];
      const startActual = hours(dispatch.values?.actual);
      return [{ ...entry, startActual, start: startOf(startActual, entry), dispatch }];
    });
    return [...slots, ...unplanned].sort((a, b) => a.start - b.start);
  },

  /** One slot, with the oldest activity that was done for exactly these planned hours. */
  process(
    entry: ScheduleEntry,
    key: string,
    activities: readonly Dispatch[],
    plan: Dispatch | undefined,
    slotData: ReadonlyMap<string, DispatchValues>,
  ): ScheduleSlot {
    const startPlanned = hours(plan?.values?.[key]);
    const dispatch = activities
      .filter(({ values }) => key && (values?.mapping || values?.activity) === key)
      .sort((a, b) => Date.parse(a.createdAt ?? "") - Date.parse(b.createdAt ?? ""))
      .find(({ values }) => hours(values?.scheduled) === startPlanned);
    const startActual = hours(dispatch?.values?.actual);
    return {
      ...entry,
      mapping: key,
      startPlanned,
      startActual,
      start: startOf(startActual ?? startPlanned, entry),
      dispatch,
      data: slotData.get(key),
      displayId: plan?.id ?? undefined,
    };
  },
};

/** Values can hold a single hour as a number. */
function hours(value: unknown): string | undefined {
  return value === undefined || value === null || value === "" ? undefined : String(value);
}

const startOf = (range: string | undefined, { direction }: ScheduleEntry) =>
  TimeRanges.rangeToStartLen(range, direction)[0];

/** Activities that the plan names more than once: the further keys of each, and what belongs to each key. */
function repeatedSlots(values: DispatchValues = {}) {
  const keys = new Map<string, string[]>();
  const data = new Map<string, DispatchValues>();
  for (const key of Object.keys(values)) {
    if (!repeat.test(key)) continue;
    const base = key.replace(repeats, "");
    keys.set(base, [...(keys.get(base) ?? []), key]);
    const prefix = `${key}_`;
    const named = Object.entries(values).filter(
      ([name]) => name.startsWith(prefix) && /^\w+$/.test(name.slice(prefix.length)),
    );
    data.set(key, Object.fromEntries(named.map(([name, value]) => [name.slice(prefix.length), value])));
  }
  return { keys, data };
}
