import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { worstLag } from "../../core/support/timing/lateLists";
import type { Dispatch } from "../record/Dispatch";
import type { DispatchActionEvent } from "../record/DispatchActionEvent";
import { type Action, actionLane, actionSender } from "./actionSender";
import { DispatchAction } from "./DispatchAction";

/** What the overlay reads of a dispatch. */
type DispatchWithActions = Pick<Dispatch, "id" | "readAt" | "materializedLabels"> & {
  actions?: readonly DispatchActionEvent[] | null;
};

type Item = OutboxItem<Action>;

/**
 * What the server has by now, by its lane: dispatches that were read before lack it, and so may lists that lag behind,
 * until one has shown it.
 */
const sent = new Map<string, { item: Item; at: number; isListed?: boolean }>();

actionSender.listen((item) => {
  if (item.state === "sent") sent.set(item.lane, { item, at: Date.now() });
  EventBus.send(EventBus.DispatchActions, item.content.dispatchId);
});
signedOut.listen(() => sent.clear());

const isRemoval = ({ content }: Item) => content.mutation.startsWith("remove");

/** The latest thing that was done here to one person's event, unless the server's word is a later one. */
function changeOf(dispatch: DispatchWithActions, event: string, userId: string): Item | undefined {
  const { id, readAt = 0, actions, materializedLabels } = dispatch;
  const lane = actionLane(id ?? "", event, userId);
  const waiting = actionSender.items.find((item) => item.lane === lane);
  const last = sent.get(lane);
  if (waiting || !last || last.at > readAt) return waiting ?? last?.item;
  const isThere =
    actions?.some((action) => action.event === event && action.userId === userId) ||
    materializedLabels?.some(({ labelId }) => `label:${labelId}` === event);
  last.isListed ||= Boolean(isThere) !== isRemoval(last.item);
  return last.isListed || readAt > last.at + worstLag ? undefined : last.item;
}

/**
 * What people did to dispatches on this device, shown before the server has answered. Every count and every test
 * whether somebody did something goes through here.
 */
export const DispatchEventState = {
  userHasLiked: (dispatch: DispatchWithActions): boolean =>
    DispatchEventState.userHasEvent(dispatch, DispatchAction.Like),

  userHasEvent: (dispatch: DispatchWithActions, event: string, userId = AppContext.userId): boolean =>
    DispatchEventState.userEvent(dispatch, event, userId) !== undefined,

  wasDeleted(dispatch: DispatchWithActions, event: string, userId: string): boolean {
    const change = changeOf(dispatch, event, userId);
    return change !== undefined && isRemoval(change);
  },

  userEvent(
    dispatch: DispatchWithActions,
    event: string,
    userId = AppContext.userId,
  ): DispatchActionEvent | undefined {
    const change = changeOf(dispatch, event, userId);
    if (!change) return dispatch.actions?.find((each) => each.event === event && each.userId === userId);
    if (isRemoval(change)) return undefined;
    const at = new Date(change.writtenAt).toISOString();
    const userName = userId === AppContext.userId ? AppContext.userName : "";
    return { payload: change.content.payload, event, userId, userName, createdAt: at, updatedAt: at };
  },

  /** Who did it: as the server knows, without what was undone here, and with the signed-in person's own last. */
  eventFilter(dispatch: DispatchWithActions, event?: string | null): DispatchActionEvent[] {
    if (!event) return [];
    const others = (dispatch.actions ?? []).filter(
      (action) =>
        action.event === event &&
        action.userId !== AppContext.userId &&
        !DispatchEventState.wasDeleted(dispatch, event, action.userId ?? ""),
    );
    const own = DispatchEventState.userEvent(dispatch, event);
    return own ? [...others, own] : others;
  },

  eventCount: (dispatch: DispatchWithActions, event?: string | null): number =>
    DispatchEventState.eventFilter(dispatch, event).length,
};
