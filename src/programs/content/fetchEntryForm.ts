import { loadTracker } from "../../dispatch/loadTracker";
import { DispatchEditor } from "../../ui/embedded";

/** What the entry of a task is written with: who loses the line on the way can still write down what they did. */
export const fetchEntryForm = (tracker?: string) =>
  Promise.allSettled([
    DispatchEditor.fetch(),
    import("../../dispatch/form/TrackerForm"),
    import("../../ui/files/UploadManager"),
    tracker && loadTracker(tracker),
  ]);
