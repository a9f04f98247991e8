import { Tracker } from "../trackers/Tracker";
import { TrackerService } from "../trackers/TrackerService";
import { type EntryAddress, entryAddress } from "./entryAddress";
import { writerFacts } from "./writerFacts";

/** Where somebody's new entry of a tracker goes, where nobody can choose. */
export const trackerAddress = (userId: string, tracker: Tracker): EntryAddress =>
  entryAddress({
    ...writerFacts(),
    base: { people: [userId] },
    trackerId: tracker.id,
    options: tracker.id === new Tracker().id ? "gone" : (TrackerService.options(tracker) ?? {}),
  });
