import { lazy, Suspense, useState } from "react";
import { useLatest } from "../../core/support/state/useLatest";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { Tracker } from "../../dispatch/trackers/Tracker";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { retriable } from "../../ui/loading/retriable";

const TrackerForm = lazy(retriable(() => import("../../dispatch/form/TrackerForm")));

type IntakeTrackerStepProps = {
  userId: string;
  trackerId: string;
  /** What was filled in before, when somebody comes back to this step. */
  entry?: Dispatch;
  onUpdate: (dispatch: Dispatch) => void;
};

/** Asks a new member what the org wants to know, as the entry of a tracker. */
export default function IntakeTrackerStep({ userId, trackerId, entry, onUpdate }: IntakeTrackerStepProps) {
  const { data, error, retry } = useLatest(() => startEntry(userId, entry), [userId, trackerId]);
  const [tracker, setTracker] = useState<Tracker>();
  if (!data) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;

  const { dispatch, isContinued, applyTrackerOptions, ReadersNote } = data;
  return (
    <section className="wizard-form">
      <Suspense fallback={<ListSkeleton shape="line" />}>
        {tracker && (
          <ReadersNote level={tracker.schema.$options?.security?.setting} swimlaneId={dispatch.swimlaneId} />
        )}
        <TrackerForm
          trackerId={trackerId}
          seed={dispatch.values}
          isContinued={isContinued}
          userId={userId}
          dispatch={dispatch}
          fileCount={dispatch.attachments?.length ?? 0}
          onChangeTracker={(id, tracker) => {
            dispatch.trackerId = id;
            applyTrackerOptions(dispatch, tracker);
            setTracker(tracker);
          }}
          onChange={(values, isEntered) => {
            dispatch.values = values;
            // A form that was only looked at is no entry for others to read.
            if (isEntered) onUpdate(dispatch);
          }}
        />
      </Suspense>
    </section>
  );
}

async function startEntry(userId: string, entry?: Dispatch) {
  const [{ Dispatch }, { applyTrackerOptions }, { default: ReadersNote }] = await Promise.all([
    import("../../dispatch/record/Dispatch"),
    import("../../dispatch/trackers/applyTrackerOptions"),
    import("../../dispatch/form/ReadersNote"),
  ]);
  const dispatch = entry ?? new Dispatch();
  dispatch.userId ??= userId;
  return { dispatch, isContinued: entry !== undefined, applyTrackerOptions, ReadersNote };
}
