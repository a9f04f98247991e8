import { lazy, Suspense, useState } from "react";
import type { Visit } from "../../core/server/Visit";
import { isMissing } from "../../core/support/documents/isMissing";
import { useLatest } from "../../core/support/state/useLatest";
import type { EntryAddress } from "../../dispatch/address/entryAddress";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { retriable } from "../../ui/loading/retriable";

const TrackerForm = lazy(retriable(() => import("../../dispatch/form/TrackerForm")));

/** What was filled in, and the way to the outbox, for which nobody has to wait at the press. */
export type IntakeEntry = { dispatch: Dispatch; send: (visit: Visit) => void | Promise<void> };

type IntakeTrackerStepProps = {
  userId: string;
  trackerId: string;
  /** Greeted by this device: a new member, who may take what is filled in already as it is, or a known one. */
  isNew: boolean;
  /** What was filled in before, when somebody comes back to this step. */
  entry?: Dispatch;
  onUpdate: (entry: IntakeEntry) => void;
};

/** Asks a new member what the org wants to know, as the entry of a tracker. */
export default function IntakeTrackerStep(props: IntakeTrackerStepProps) {
  const { userId, trackerId, isNew, entry, onUpdate } = props;
  const { data, error, retry } = useLatest(async () => {
    const [start, isKnown] = await Promise.all([startEntry(userId, entry), isNew && hasAnswered(trackerId)]);
    return { ...start, mayPass: isNew && !isKnown };
  }, [userId, trackerId]);
  const [address, setAddress] = useState<EntryAddress>();
  if (!data) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;

  const { dispatch, isContinued, mayPass, intakeAddress, addressFields, AddressNote, sendEntry } = data;
  return (
    <section className="wizard-form">
      <Suspense fallback={<ListSkeleton shape="line" />}>
        <AddressNote address={address} />
        <TrackerForm
          trackerId={trackerId}
          seed={dispatch.values}
          isContinued={isContinued}
          userId={userId}
          dispatch={dispatch}
          fileCount={dispatch.attachments?.length ?? 0}
          onChangeTracker={(id, tracker) => {
            dispatch.trackerId = id;
            const next = intakeAddress(tracker, userId);
            setAddress(next);
            // What another step's tracker asked for goes with it.
            if (next.state === "ready") Object.assign(dispatch, addressFields(next));
          }}
          onChange={(values, isEntered) => {
            dispatch.values = values;
            // An empty form is no entry for others to read, nor is what a later visitor only passes.
            const isGiven = isEntered || (mayPass && !Object.values(values).every(isMissing));
            if (isGiven && address?.state === "ready") {
              onUpdate({ dispatch, send: (visit) => sendEntry(dispatch, visit) });
            }
          }}
        />
      </Suspense>
    </section>
  );
}

/** Whoever is greeted on their second device has told it all on the first. */
async function hasAnswered(trackerId: string): Promise<boolean> {
  const { DispatchService } = await import("../../dispatch/service/DispatchService");
  const query = `current user, given trackers [${trackerId}], all security from all time`;
  const reply = await DispatchService.Instance.count(query).catch(() => undefined);
  return Boolean(reply?.data.dispatchesCount?.count);
}

async function startEntry(userId: string, entry?: Dispatch) {
  const [{ Dispatch }, address, { default: AddressNote }, { sendEntry }] = await Promise.all([
    import("../../dispatch/record/Dispatch"),
    import("../../dispatch/address/newAddress"),
    import("../../dispatch/address/AddressNote"),
    import("../../dispatch/service/sendEntry"),
  ]);
  const dispatch = entry ?? new Dispatch();
  dispatch.userId ??= userId;
  return { dispatch, isContinued: entry !== undefined, ...address, AddressNote, sendEntry };
}
