import { isUuid } from "../../core/support/records/ids";
import { DispatchSecurity, isStricter, securityOrder } from "../record/DispatchSecurity";
import { securityDefaults, type TrackerOptions } from "../trackers/TrackerOptions";

// Where an entry goes, who reads it and what it asks of them. Whoever shows or sends one of these reads it here.

export type Lane = { id?: string | null; handle?: string | null; name?: string | null };

/** What was settled before its author did anything: by who opened the editor, by the stored entry, by the one copied. */
export type AddressBase = {
  /** The tracker for which all below was settled, null for none. Missing: they are wishes for something new. */
  settledFor?: string | null;
  /** The server has it: what nobody touches stays as it is there, rights or not. */
  isStored?: boolean;
  /** Whose it is. */
  people?: readonly string[];
  /** By id or handle. Null for something new: not in the tracker's either. */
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
  /** Where the author may read. A tracker can file its entries there, too; nobody else chooses these. */
  readable?: readonly Lane[];
  /** The level that the author chose last for this tracker. It opens no other person's entries. */
  remembered?: string;
};

export type ReadyAddress = {
  state: "ready";
  /** One entry there, or one for each of the people. */
  lane?: string;
  people: readonly string[];
  /** Null only in a lane, and where the server has the entry without one: that is the org's. */
  level: string | null;
  response: string | null;
  responseTracker: string | null;
};

export type EntryAddress =
  ReadyAddress | { state: "waiting" } | { state: "refused"; reason: "tracker" | "lane"; name?: string };

/** Between which levels the author may choose. */
export function offeredLevels({ security }: TrackerOptions): string[] {
  if (!security || security.setting === "disabled") return [];
  const { min = securityDefaults.min, max = securityDefaults.max } = security;
  return securityOrder.slice(Math.max(securityOrder.indexOf(min), 0), securityOrder.indexOf(max) + 1);
}

export function entryAddress(facts: AddressFacts): EntryAddress {
  const { base, trackerId = null, options } = facts;
  const isSettled = base.settledFor === trackerId;
  if (trackerId && options === "gone" && !(isSettled && base.isStored)) {
    return { state: "refused", reason: "tracker" };
  }
  // Without its tracker, only what the server has already can stay as it is.
  if (trackerId && !options && !(isSettled && base.isStored)) return { state: "waiting" };
  const known = options === "gone" ? {} : options;
  const place = laneOf(facts, isSettled, known);
  const lane = lanesUnder(facts, known).find((other) => place && isLane(other, place));
  const isThere = place === base.lane && (base.isStored || isGiven(facts));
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

/** Whoever opened the editor may know of a lane that is newer than these lists. Where one may only read is known. */
const isGiven = ({ base, readable = [] }: AddressFacts) =>
  base.settledFor === undefined && isUuid(base.lane) && !readable.some(({ id }) => id === base.lane);

const isLane = ({ id, handle }: Lane, place: string) => id === place || handle === place;

const lanesUnder = ({ lanes, readable = [] }: AddressFacts, { swimlaneApply }: TrackerOptions = {}) =>
  swimlaneApply ? [...lanes, ...readable.filter((lane) => isLane(lane, swimlaneApply))] : lanes;

/** Whose it is as long as it stands in no lane. */
export function peopleOf({ base, choices, me, options }: Omit<AddressFacts, "lanes">): readonly string[] {
  const settled = base.people?.length ? base.people : [me];
  const chosen = choices?.people ?? settled;
  const people = chosen.length > 0 ? chosen : base.isStored ? settled : [me];
  // That list shows one person.
  const isOne = options !== "gone" && options?.userDirectory === "dropdown";
  return isOne ? people.slice(0, 1) : people;
}

function laneOf(
  { base, choices, trackerId = null, lanes }: AddressFacts,
  isSettled: boolean,
  options: TrackerOptions = {},
) {
  const chosen = choices?.lane;
  if (chosen?.under === trackerId) return chosen.id;
  const { swimlaneSelection, swimlaneApply, swimlanes = [] } = options;
  const isOwn = base.settledFor === undefined && base.lane === null;
  if (!isSettled && !isOwn && swimlaneSelection === "selected" && swimlaneApply) return swimlaneApply;
  if (!chosen) return base.lane;
  // Where a tracker offers no lane, nobody expects the readers of one; where it is locked, it couldn't be taken off.
  const lane = lanes.find(({ id }) => id === chosen.id);
  const isOffered =
    !lane ||
    !["none", "locked"].includes(swimlaneSelection ?? "all") ||
    swimlanes.some((name) => isLane(lane, name));
  return isOffered ? chosen.id : base.lane;
}

/** Nothing while only the tracker's options can tell. */
function levelOf(
  facts: AddressFacts,
  isSettled: boolean,
  options?: TrackerOptions,
): string | null | undefined {
  const { base, choices, trackerId, me, remembered } = facts;
  const staysStored = base.isStored && !base.lane;
  // Without a tracker nobody can choose, and what was for few must not become everybody's.
  if (!trackerId) return base.level ?? (staysStored ? null : DispatchSecurity.Org);
  const chosen = choices?.levels?.[trackerId];
  if (chosen && !options) return undefined;
  if (chosen && offeredLevels(options!).includes(chosen)) return chosen;
  if (isSettled && base.isStored && (base.level || staysStored)) return base.level ?? null;
  if (!options) return undefined;
  const isMeant = isSettled || base.settledFor === undefined;
  if (isMeant && base.level) return narrowed(base.level, options);
  const usual = trackerLevel(options);
  const last = trackerLevel(options, remembered);
  // Whom somebody lets read their own entries opens no other person's.
  const isOwn = peopleOf(facts).every((id) => id === me);
  return isOwn || isStricter(last, usual) ? last : usual;
}

/** Who reads a tracker's new entries as long as nobody says otherwise. */
function trackerLevel(options: TrackerOptions, remembered?: string): string {
  const { setting } = options.security ?? {};
  // The org may have narrowed the choice since.
  if (setting && remembered && offeredLevels(options).includes(remembered)) return remembered;
  return narrowed(setting ?? securityDefaults.setting, options);
}

/** Never more open than the tracker allows. What is stricter stays: nobody expects readers there. */
function narrowed(level: string, { security }: TrackerOptions): string {
  const { setting, min } = security ?? {};
  return min && setting !== "disabled" && isStricter(min, level) ? min : level;
}

function responseOf({ base, choices }: AddressFacts, isSettled: boolean, options: TrackerOptions = {}) {
  const { requireResponse, requireResponseApply = null, requireResponseTracker = null } = options;
  const suggested = !isSettled && requireResponse === "enabled" ? requireResponseApply : null;
  const chosen = !isSettled && requireResponse === "hide" ? undefined : choices?.response;
  const response = chosen !== undefined ? chosen : (base.response ?? suggested);
  const responseTracker = response ? (base.responseTracker ?? requireResponseTracker) : null;
  return { response, responseTracker };
}
