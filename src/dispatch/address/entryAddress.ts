import { DispatchSecurity } from "../record/DispatchSecurity";
import { securityDefaults, type TrackerOptions } from "../trackers/TrackerOptions";

// Where an entry goes, who reads it and what it asks of them. Whoever shows or sends one of these reads it here.

type Lane = { id?: string | null; handle?: string | null; name?: string | null };

/** What was settled before its author did anything: by who opened the editor, by the stored entry, by the one copied. */
export type AddressBase = {
  /** The tracker for which all below was settled, null for none. Missing: they are wishes for something new. */
  settledFor?: string | null;
  /** The server has it: what nobody touches stays as it is there, rights or not. */
  isStored?: boolean;
  /** Whose it is. */
  people?: readonly string[];
  /** By id or handle. */
  lane?: string | null;
  level?: string | null;
  response?: string | null;
  responseTracker?: string | null;
};

/** What its author chose, and nothing else. What is missing was never touched. */
export type AddressChoices = {
  people?: readonly string[];
  /** The tracker under which it was chosen goes along: another one may name a lane of its own. */
  lane?: { id: string | null; under: string | null };
  /** By tracker: a level that was meant for one says nothing of another. */
  levels?: Readonly<Record<string, string>>;
  response?: string | null;
};

export type AddressFacts = {
  base: AddressBase;
  choices?: AddressChoices;
  trackerId?: string | null;
  /** Of that tracker. Nothing while they are on their way; "gone" when the org has no such tracker. */
  options?: TrackerOptions | "gone";
  me: string;
  /** Where the author may post; they needn't be able to read there. */
  lanes: readonly Lane[];
  /** The level that the author chose last for this tracker. */
  remembered?: string;
};

export type ReadyAddress = {
  state: "ready";
  /** One entry there, or one for each of the people. */
  lane?: string;
  people: readonly string[];
  /** Null is the org's. */
  level: string | null;
  response: string | null;
  responseTracker: string | null;
};

export type EntryAddress =
  ReadyAddress | { state: "waiting" } | { state: "refused"; reason: "tracker" | "lane"; name?: string };

const order: readonly string[] = Object.values(DispatchSecurity);

/** Between which levels the author may choose. */
export function offeredLevels({ security }: TrackerOptions): string[] {
  if (!security || security.setting === "disabled") return [];
  const { min = securityDefaults.min, max = securityDefaults.max } = security;
  return order.slice(Math.max(order.indexOf(min), 0), order.indexOf(max) + 1);
}

export function entryAddress(facts: AddressFacts): EntryAddress {
  const { base, trackerId = null, options } = facts;
  const isSettled = base.settledFor === trackerId;
  const staysThere = isSettled && base.isStored;
  if (trackerId && options === "gone" && !staysThere) return { state: "refused", reason: "tracker" };
  if (trackerId && !options && !isSettled) return { state: "waiting" };
  const known = options === "gone" ? undefined : options;
  const place = laneOf(facts, isSettled, known);
  const lane = facts.lanes.find(({ id, handle }) => place && (id === place || handle === place));
  const isThere = base.isStored && place === base.lane;
  if (place && !lane && !isThere) return { state: "refused", reason: "lane", name: place };

  // Whoever reads a lane reads all of it, and the server takes no level there. One that was stored before stays.
  const level = place ? (base.isStored && base.level) || null : levelOf(facts, isSettled, known);
  if (level === undefined) return { state: "waiting" };
  return {
    state: "ready",
    lane: (lane?.id ?? place) || undefined,
    people: peopleOf(facts),
    level,
    ...responseOf(facts, isSettled, known),
  };
}

/** Whose it is as long as it stands in no lane. */
export function peopleOf({ base, choices, me }: Pick<AddressFacts, "base" | "choices" | "me">) {
  const settled = base.people?.length ? base.people : [me];
  if (!choices?.people) return settled;
  if (choices.people.length > 0) return choices.people;
  return base.isStored ? settled : [me];
}

function laneOf(
  { base, choices, trackerId = null }: AddressFacts,
  isSettled: boolean,
  options?: TrackerOptions,
) {
  const chosen = choices?.lane;
  if (chosen?.under === trackerId) return chosen.id;
  const isNamed = !isSettled && options?.swimlaneSelection === "selected";
  if (isNamed && options.swimlaneApply) return options.swimlaneApply;
  return chosen ? chosen.id : base.lane;
}

/** Nothing while only the tracker's options can tell. */
function levelOf(
  { base, choices, trackerId, remembered }: AddressFacts,
  isSettled: boolean,
  options?: TrackerOptions,
): string | null | undefined {
  // Without a tracker nobody can choose, and what was for few must not become everybody's.
  if (!trackerId) return base.level ?? null;
  const chosen = choices?.levels?.[trackerId];
  if (chosen) return chosen;
  // What leaves a lane gets a level for the first time.
  const hasLevel = base.level || (base.level === null && !base.lane);
  if (isSettled && hasLevel) return base.level;
  if (!options) return undefined;
  if (base.settledFor === undefined && base.level) return base.level;
  return trackerLevel(options, remembered);
}

/** Who reads a tracker's entries as long as nobody says otherwise. */
export function trackerLevel(options: TrackerOptions = {}, remembered?: string): string | null {
  const setting = options.security?.setting;
  if (!setting || setting === "disabled") return setting ?? null;
  // The org may have narrowed the choice since.
  return remembered && offeredLevels(options).includes(remembered) ? remembered : setting;
}

function responseOf({ base, choices }: AddressFacts, isSettled: boolean, options: TrackerOptions = {}) {
  const { requireResponse, requireResponseApply = null, requireResponseTracker = null } = options;
  const suggested = !isSettled && requireResponse === "enabled" ? requireResponseApply : null;
  const chosen = !isSettled && requireResponse === "hide" ? undefined : choices?.response;
  const response = chosen !== undefined ? chosen : (base.response ?? suggested);
  const responseTracker = response ? (base.responseTracker ?? requireResponseTracker) : null;
  return { response, responseTracker };
}
