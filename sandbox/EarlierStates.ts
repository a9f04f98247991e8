import { DispatchStore } from "./DispatchStore";
import type { Platform } from "./Platform";
import { traits } from "./traits";

/** How many milliseconds lists take to notice a change: almost as long as README allows them. */
const listLag = 4600;
/** Where a client looks up what it sent. */
const sentLag = 2600;

export const lagOf = (field: string, query?: string | null) =>
  field === "packets" || query?.includes("given batch") ? sentLag : listLag;

/** What refers to one thing refers to one copy of it. */
function copyOf<Value>(value: Value, copies: Map<unknown, unknown>): Value {
  if (typeof value !== "object" || value === null) return value;
  const known = copies.get(value);
  if (known) return known as Value;
  const keep = <Copy>(copy: Copy): Copy => {
    copies.set(value, copy);
    return copy;
  };
  if (Array.isArray(value)) {
    const list: unknown[] = keep([]);
    for (const part of value) list.push(copyOf(part, copies));
    return list as Value;
  }
  if (value instanceof Map) {
    const map = keep(new Map());
    for (const [key, part] of value) map.set(key, copyOf(part, copies));
    return map as Value;
  }
  if (value instanceof Set) return keep(new Set(value)) as Value;
  if (value instanceof DispatchStore) {
    return keep(new DispatchStore(copyOf(value.between(undefined, undefined), copies))) as Value;
  }
  const record: Record<string, unknown> = keep({});
  for (const [name, part] of Object.entries(value)) record[name] = copyOf(part, copies);
  return record as Value;
}

/** The platform as it was some seconds ago: that is what its lists hold where they are late. */
export class EarlierStates {
  private states: { until: number; platform: Platform }[] = [];

  constructor(private readonly platform: Platform) {}

  /** Before something changes. */
  keep(): void {
    if (!traits.has("late")) return;
    const until = Date.now();
    const { people, orgs, channels, relations, schedules } = this.platform;
    const state = copyOf({ people, orgs, channels, relations, schedules }, new Map());
    this.states = this.states.filter((earlier) => earlier.until > until - listLag);
    this.states.push({ until, platform: Object.assign(Object.create(this.platform), state) });
  }

  clear(): void {
    this.states = [];
  }

  before(lag: number): Platform {
    const seen = Date.now() - lag;
    return this.states.find(({ until }) => until > seen)?.platform ?? this.platform;
  }
}
