import { useRef, useState } from "react";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import { maybeAdded } from "../../admin/frame/entityChanges";
import { useChangingList } from "../../core/entities/useChangingList";
import { ensureGone } from "../../core/saving/ensure";
import { Visit } from "../../core/server/Visit";
import { dayjs } from "../../core/support/dates/dates";
import { useLookAgain } from "../../core/support/state/useLookAgain";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import { notices } from "../../ui/notices/notices";
import { tellUnsaved } from "../../ui/notices/tellUnsaved";
import AvailabilityEditor from "./AvailabilityEditor";
import AvailabilityList from "./AvailabilityList";
import { AvailabilityService, type ResourceAvailability } from "./AvailabilityService";
import AvailabilityWeek from "./AvailabilityWeek";
import { isActiveAvailability } from "./isActiveAvailability";
import "./availability.css";

/** When a resource can be booked: its windows as a list, and drawn into the week. */
export default function AvailabilityTab({ view }: AdminTabProps) {
  const service = AvailabilityService.Instance;
  const windows = useChangingList(service, () => service.ofResource(view.id), [view.id]);
  const lookAgain = useLookAgain(windows);
  const [showsActive, setShowsActive] = useState(true);
  const [selectedId, setSelectedId] = useState<string>();
  const [editedId, setEditedId] = useState<string>();
  const [isBusy, setBusy] = useState(false);
  const frame = useRef<HTMLDivElement>(null);
  const focusNext = useNextFocus();

  const send = async (act: () => Promise<unknown>, tell = tellUnsaved) => {
    setBusy(true);
    try {
      await act();
    } catch (failure) {
      tell(failure);
      // Perhaps only the answer got lost.
      lookAgain();
    }
    setBusy(false);
  };

  const add = async () => {
    setSelectedId(await service.addTo(view.id));
    setShowsActive(true);
    lookAgain();
  };
  const remove = async (id: string) => {
    const here = Visit.now().of(service);
    await ensureGone(
      () => here.deleteResource(id),
      async () => (await here.ofResource(view.id)).some((window) => window.id === id),
    );
    windows.show(id, "gone");
  };

  const close = (stored?: ResourceAvailability) => {
    if (stored) windows.show(stored.id, stored);
    else windows.retry();
    setEditedId(undefined);
    const find = (selector: string) => frame.current?.querySelector<HTMLElement>(selector);
    focusNext(() => find(".is-selected button") ?? find("button"));
  };

  return (
    <WhenLoaded of={windows}>
      {(all) => {
        const shown = all.filter((window) => isActiveAvailability(window, dayjs()) === showsActive);
        return (
          <div ref={frame} className="availability">
            {editedId ? (
              <AvailabilityEditor resourceId={view.id} id={editedId} onClose={close} />
            ) : (
              <>
                <AvailabilityList
                  windows={shown}
                  hasOthers={all.length > shown.length}
                  selectedId={selectedId}
                  isBusy={isBusy}
                  showsActive={showsActive}
                  onShowActive={setShowsActive}
                  onSelect={setSelectedId}
                  onAdd={() => send(add, (failure) => notices.fail(failure, maybeAdded))}
                  onEdit={setEditedId}
                  onDelete={(id) => send(() => remove(id))}
                />
                <AvailabilityWeek windows={shown} selectedId={selectedId} onSelect={setSelectedId} />
              </>
            )}
          </div>
        );
      }}
    </WhenLoaded>
  );
}
