import { useState } from "react";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import { useUnsavedWork } from "../../admin/frame/unsavedWork";
import { dayjs } from "../../core/support/dates";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/useLatest";
import { notices } from "../../ui/components/notices";
import WhenLoaded from "../../ui/components/WhenLoaded";
import AvailabilityList from "./AvailabilityList";
import { AvailabilityService, type ResourceAvailability } from "./AvailabilityService";
import AvailabilityWeek from "./AvailabilityWeek";
import { isActiveAvailability } from "./isActiveAvailability";
import { proposedWindow, readWindow, windowExpression } from "./weekWindow";
import "./availability.css";

/** When a resource can be booked: its windows as a list, and drawn into the week. */
export default function AvailabilityTab({ view }: AdminTabProps) {
  const windows = useLatest(() => AvailabilityService.Instance.ofResource(view.id), [view.id]);
  const [showsActive, setShowsActive] = useState(true);
  const [selectedId, setSelectedId] = useState<string>();
  const [edited, setEdited] = useState<ResourceAvailability>();
  const [isBusy, setBusy] = useState(false);

  /** Answers whether the server did it. */
  const send = async (act: () => Promise<unknown>): Promise<boolean> => {
    setBusy(true);
    try {
      await act();
      return true;
    } catch (failure) {
      Log.error(failure);
      notices.show({
        id: "error.saving",
        defaultMessage: "There was a problem saving. Please try again.",
      });
      return false;
    } finally {
      windows.retry();
      setBusy(false);
    }
  };

  const save = async () => {
    if (!edited) return true;
    const isStored = await send(() => AvailabilityService.Instance.updateResource(edited));
    if (isStored) setEdited(undefined);
    return isStored;
  };
  useUnsavedWork(edited && { name: edited.name ?? undefined, save, discard: () => setEdited(undefined) });

  const edit = (window: ResourceAvailability) => {
    const hours = readWindow(window.timeExpression) ?? proposedWindow(dayjs());
    setSelectedId(window.id ?? undefined);
    setEdited({ ...window, timeExpression: windowExpression(hours) });
  };

  return (
    <WhenLoaded of={windows}>
      {(all) => {
        const shown = all.filter((window) => isActiveAvailability(window, dayjs()) === showsActive);
        return (
          <div className="availability">
            <AvailabilityList
              windows={shown}
              selectedId={selectedId}
              edited={edited}
              isBusy={isBusy}
              showsActive={showsActive}
              onShowActive={setShowsActive}
              onSelect={setSelectedId}
              onAdd={() => send(() => AvailabilityService.Instance.create({ resourceId: view.id }))}
              onEdit={edit}
              onChange={setEdited}
              onSave={save}
              onCancel={() => setEdited(undefined)}
              onDelete={(id) => send(() => AvailabilityService.Instance.deleteResource(id))}
            />
            <AvailabilityWeek
              windows={shown}
              selectedId={selectedId}
              onSelect={setSelectedId}
              edited={edited && readWindow(edited.timeExpression)}
              onChange={(hours) =>
                edited && setEdited({ ...edited, timeExpression: windowExpression(hours) })
              }
            />
          </div>
        );
      }}
    </WhenLoaded>
  );
}
