import { loadTracker } from "../loadTracker";
import { DispatchSecurity } from "../record/DispatchSecurity";
import { Tracker } from "../trackers/Tracker";
import type { TrackerOptions } from "../trackers/TrackerOptions";
import { TrackerService } from "../trackers/TrackerService";
import { type AddressBase, type EntryAddress, entryAddress, type ReadyAddress } from "./entryAddress";
import { type WriterFacts, writerFacts } from "./writerFacts";

/** The org answers with an empty record for a tracker that it has removed. */
export const optionsOf = (tracker: Tracker): TrackerOptions | "gone" =>
  tracker.id === new Tracker().id ? "gone" : (TrackerService.options(tracker) ?? {});

/** What is written on somebody's own pages stands there, whichever lane its tracker names for the editor. */
export const ownEntryOf = (people: readonly string[]): AddressBase => ({ people, lane: null });

type KnownAddress = Exclude<EntryAddress, { state: "waiting" }>;

/** Where a new entry of a tracker goes that is there already. */
export function addressUnder(
  tracker: Tracker | undefined,
  base: AddressBase = {},
  /** Of the moment in which it was written. */
  writer: WriterFacts = writerFacts(tracker?.id),
): KnownAddress {
  const options = tracker && optionsOf(tracker);
  const address = entryAddress({ ...writer, base, trackerId: tracker?.id, options });
  if (address.state === "waiting") throw new Error("Nobody knows yet where it goes");
  return address;
}

/** Where a swimlane is closed to whom their org asks, the answers stay between them and their coaches. */
export function intakeAddress(tracker: Tracker, userId: string): KnownAddress {
  // Nobody comes back to the questions.
  const address = addressUnder(tracker, { people: [userId] });
  if (address.state === "ready") return address;
  return addressUnder(tracker, { ...ownEntryOf([userId]), level: DispatchSecurity.Private });
}

/**
 * Where a new entry goes that is written without the editor: for the note beside the form, and for the entry. Waits for
 * what its tracker asks and allows.
 */
export async function newAddress(
  trackerId?: string | null,
  base: AddressBase = {},
  writer: WriterFacts = writerFacts(trackerId),
  org?: string,
): Promise<KnownAddress> {
  return addressUnder(trackerId ? await loadTracker(trackerId, org) : undefined, base, writer);
}

/** What an entry says of its address. */
export const addressFields = ({ lane, level, response, responseTracker }: ReadyAddress) => ({
  swimlaneId: lane,
  security: level,
  taskState: response,
  taskTracker: responseTracker,
});
