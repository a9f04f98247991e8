import { loadTracker } from "../../dispatch/loadTracker";
import { Tracker } from "../../dispatch/trackers/Tracker";
import { DispatchEditor } from "../../ui/embedded";

/**
 * What the entry of a task or a story is written with: who loses the line on the way can still write down what they
 * did.
 */
export const fetchEntryForm = (tracker?: string) =>
  Promise.allSettled([
    DispatchEditor.fetch(),
    import("../../dispatch/form/TrackerForm"),
    // Files can be dropped onto the editor; its menu takes the code for that along.
    import("../../ui/files/FileDropZone"),
    tracker && fetchFields(tracker),
  ]);

async function fetchFields(tracker: string): Promise<void> {
  const { id } = await loadTracker(tracker);
  // Where the tracker was named by its handle, the form asks once more by its id.
  const { schema } = await loadTracker(id);
  const { captureKindOf } = await import("../../dispatch/capture/captureKinds");
  for (const property of Object.values(schema.properties))
    void captureKindOf(String(Tracker.getAttr("captureAs", property)))?.Part.fetch?.();
}
