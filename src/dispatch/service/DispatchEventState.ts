import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/EventBus";
import type { DispatchActionEvent } from "../record/DispatchActionEvent";
import { DispatchAction } from "./DispatchAction";

/** What the overlay reads of a dispatch. */
type DispatchWithActions = { id?: string | null; actions?: readonly DispatchActionEvent[] | null };

/** The latest thing that was done here to one person's event on one dispatch. */
type LocalChange = {
  isDeleted: boolean;
  payload?: string;
  timestamp?: string;
  /** What counts again if the server refuses this one. */
  before?: LocalChange;
};

const changes = new Map<string, LocalChange>();

const keyOf = (dispatchId: string, event: string, userId: string) => `${dispatchId}.${event}.${userId}`;

function changeOf(dispatch: DispatchWithActions, event: string, userId: string): LocalChange | undefined {
  return changes.get(keyOf(dispatch.id ?? "", event, userId));
}

/**
 * What people did to dispatches on this device, shown before the server has answered. Every count and every test
 * whether somebody did something goes through here.
 */
export const DispatchEventState = {
  userHasLiked: (dispatch: DispatchWithActions): boolean =>
    DispatchEventState.userHasEvent(dispatch, DispatchAction.Like),

  userHasEvent(dispatch: DispatchWithActions, event: string, userId = AppContext.userId): boolean {
    const change = changeOf(dispatch, event, userId);
    return change ? !change.isDeleted : serverEvent(dispatch, event, userId) !== undefined;
  },

  wasDeleted: (dispatch: DispatchWithActions, event: string, userId: string): boolean =>
    changeOf(dispatch, event, userId)?.isDeleted ?? false,

  userEvent(
    dispatch: DispatchWithActions,
    event: string,
    userId = AppContext.userId,
  ): DispatchActionEvent | undefined {
    const change = changeOf(dispatch, event, userId);
    if (!change) return serverEvent(dispatch, event, userId);
    if (change.isDeleted) return undefined;
    const { payload, timestamp } = change;
    const userName = userId === AppContext.userId ? AppContext.userName : "";
    return { payload, event, userId, userName, createdAt: timestamp, updatedAt: timestamp };
  },

  /** Answers with the function that takes the change back. */
  addLocalEvent(dispatchId: string, event: string, userId: string, payload?: string): () => void {
    const earlier = changes.get(keyOf(dispatchId, event, userId))?.payload;
    const timestamp = new Date().toISOString();
    return record(dispatchId, event, userId, { isDeleted: false, payload: payload || earlier, timestamp });
  },

  /** Answers with the function that takes the change back. */
  removeLocalEvent: (dispatchId: string, event: string, userId: string): (() => void) =>
    record(dispatchId, event, userId, { isDeleted: true }),

  /** When the server refuses or can't be reached, the change is taken back before anybody hears of it. */
  async keepUnlessFailed<Reply>(takeBack: () => void, sent: Promise<Reply>): Promise<Reply> {
    try {
      return await sent;
    } catch (failure) {
      takeBack();
      throw failure;
    }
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

  clear: (): void => changes.clear(),
};

function serverEvent({ actions }: DispatchWithActions, event: string, userId: string) {
  return actions?.find((action) => action.event === event && action.userId === userId);
}

function record(dispatchId: string, event: string, userId: string, change: LocalChange): () => void {
  const key = keyOf(dispatchId, event, userId);
  change.before = changes.get(key);
  changes.set(key, change);
  EventBus.send(EventBus.DispatchActions, dispatchId);

  return () => {
    const latest = changes.get(key);
    if (latest === change) {
      if (change.before) changes.set(key, change.before);
      else changes.delete(key);
      EventBus.send(EventBus.DispatchActions, dispatchId);
      return;
    }
    // Something newer covers it by now and must not fall back to it.
    for (let newer = latest; newer; newer = newer.before) {
      if (newer.before === change) newer.before = change.before;
    }
  };
}

signedOut.listen(DispatchEventState.clear);
