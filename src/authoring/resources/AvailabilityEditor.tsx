import { useMemo, useState, useSyncExternalStore } from "react";
import { useUnsavedWork } from "../../admin/frame/unsavedWork";
import { type SelectedRecord, useSelectedRecord } from "../../admin/frame/useSelectedRecord";
import { dayIn } from "../../core/support/dates/clocksElsewhere";
import { dayjs } from "../../core/support/dates/dates";
import { guessedTimeZone } from "../../ui/forms/TimeZoneSelect";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import AvailabilityForm, { availabilityFields } from "./AvailabilityForm";
import { EditedAvailability, type ResourceAvailability } from "./AvailabilityService";
import EditedWindow from "./EditedWindow";
import { emptyWindow, readWindow, windowExpression, windowText } from "./weekWindow";

type Props = {
  resourceId: string;
  id: string;
  /** Gets the window when it was changed. */
  onClose: (stored?: ResourceAvailability) => void;
};

/** One window of a resource, in a form and in the week. */
export default function AvailabilityEditor({ resourceId, id, onClose }: Props) {
  const model = useMemo(() => new EditedAvailability(resourceId, id), [resourceId, id]);
  const { record, state, retry } = useSelectedRecord(model, id, shownFields);
  if (record) return <WindowDraft record={record} onClose={onClose} />;
  if (state === "loading") return <ListSkeleton shape="line" />;
  return <LoadFailed onRetry={state === "gone" ? () => onClose() : retry} />;
}

function WindowDraft({
  record,
  onClose,
}: {
  record: NonNullable<SelectedRecord["record"]>;
  onClose: Props["onClose"];
}) {
  const draft = useSyncExternalStore(record.follow, record.draft);
  const [undrawn] = useState(() => emptyWindow(dayjs()));
  const stored = hoursOf(draft.record.timeExpression);
  const hours = stored ?? undrawn;

  const save = async () => {
    // Both are shown before anybody has chosen them.
    const timezone = (draft.record.timezone as string | null) || guessedTimeZone();
    const { periodStart, periodEnd } = draft.record;
    const today = dayIn(timezone, dayjs().toISOString());
    // Hours without a first day are booked beyond their last one. Once that is over, only whoever sets it closes them.
    const ends = periodEnd && ("periodEnd" in draft.changes || !dayjs(periodEnd as string).isBefore(today));
    const isStored = await draft.save({
      timezone,
      ...(!stored && { timeExpression: windowExpression(hours) }),
      // Booking looks at the last day of a period only when it has a first one.
      ...(Boolean(ends && !periodStart) && { periodStart: today }),
    });
    if (isStored) onClose(record.view as ResourceAvailability);
    return isStored;
  };
  const cancel = () => {
    draft.discard();
    onClose();
  };
  const { isChanged, isSaving, record: window } = draft;
  useUnsavedWork(isChanged ? { name: window.name ?? undefined, isSaving, save, discard: cancel } : undefined);

  return (
    <>
      <AvailabilityForm draft={draft} onSave={save} onCancel={cancel} />
      <EditedWindow
        hours={hours}
        onSave={save}
        onChange={(next) => {
          const drawn = windowExpression(next);
          if (drawn !== windowExpression(hours)) draft.change({ timeExpression: drawn });
        }}
      />
    </>
  );
}

const hoursOf = (timeExpression: unknown) => readWindow(timeExpression as string | null);

const hoursField = {
  path: "timeExpression",
  resource: "console.week",
  title: "Opening hours of the week",
  show(value: unknown) {
    const hours = hoursOf(value);
    return hours ? windowText(hours) : String(value);
  },
};
const shownFields = { fields: availabilityFields, texts: [hoursField] };
