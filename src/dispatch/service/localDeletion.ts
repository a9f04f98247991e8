import { EventBus } from "../../core/support/EventBus";
import { notices } from "../../ui/components/notices";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";

/** Takes the dispatch out of all lists, before the server has deleted it. */
export function startDeletion(id: string): void {
  LocalDispatchFlags.deleteDispatch(id);
  EventBus.send(EventBus.DispatchLocalDeleteStart, id);
}

/** The server kept the dispatch: the lists read it again. */
export function takeDeletionBack(id: string): void {
  LocalDispatchFlags.restoreDispatch(id);
  EventBus.send(EventBus.DispatchLocalUpdate);
  notices.show({
    id: "dispatch.not-deleted",
    defaultMessage: "The entry could not be deleted. Please try again.",
  });
}
