import { Log } from "../Log";
import { nextId } from "../records/ids";
import type { BusEventName, BusEvents, BusFilter, BusHandler } from "./busEvents";

interface Listener {
  id: string;
  fn: (name: BusEventName, ...brought: unknown[]) => void;
  filter: BusFilter;
}

/**
 * Announcements between parts that know nothing of each other. A filter is the beginning of an event's name, so
 * no event may be named like the beginning of another that somebody follows alone.
 */
export class EventBus {
  static readonly DispatchLocalUpdate = "dispatch:send";
  static readonly DispatchLocalCreate = "dispatch:create";
  static readonly DispatchLocalDelete = "dispatch:delete";
  static readonly DispatchLocalFail = "dispatch:fail";
  static readonly DispatchLocalDeleteStart = "dispatch:deleteStart";
  static readonly DispatchLatestChange = "dispatch:latestChange";
  static readonly InboxLatestChange = "inbox:latestChange";
  static readonly CommentAdd = "comment:add";
  static readonly DispatchActions = "dispatch:actions";
  static readonly Notification = "pushNotification";
  static readonly BackgroundImage = "BackgroundImage";
  static readonly NotificationClick = "pushNotificationClick";
  static readonly WikiNavigation = "wiki:navigation";
  static readonly BlockToggleText = "block:text";
  static readonly FileDownload = "file:download";
  static readonly PageNavigate = "page:navigate";
  static readonly ViewChange = "view:change";
  static readonly SystemWoke = "system:wokeup";
  static readonly SystemConnected = "system:connected";
  static readonly SystemNavigate = "system:navigate";
  static readonly SystemProfileRefresh = "system:profile";
  static readonly SystemUserListRefresh = "system:useRefresh";
  static readonly SystemLanguage = "system:language";

  static readonly MsgAny = "*";
  static readonly MsgDispatch = "dispatch:";
  static readonly MsgComment = "comment:";
  static readonly MsgFiles = "file:";
  static readonly MsgPage = "page:";

  private static listeners: readonly Listener[] = [];

  static subscribe<Filter extends BusFilter = "*">(
    fn: BusHandler<Filter>,
    filter: Filter | "*" = EventBus.MsgAny,
  ): string {
    const id = `listener${nextId()}`;
    EventBus.listeners = [...EventBus.listeners, { id, fn: fn as Listener["fn"], filter }];
    return id;
  }

  static unsubscribe(id?: string): void {
    EventBus.listeners = EventBus.listeners.filter((listener) => listener.id !== id);
  }

  /** Delivers on a later turn, so that no listener runs inside the sender's call. */
  static send<Name extends BusEventName>(name: Name, ...brought: BusEvents[Name]): void {
    setTimeout(() => EventBus.sendImmediately(name, ...brought), 1);
  }

  /** For senders whose listeners must have acted before they go on. */
  static sendImmediately<Name extends BusEventName>(name: Name, ...brought: BusEvents[Name]): void {
    for (const listener of EventBus.listeners) {
      const isFollowed = listener.filter === EventBus.MsgAny || name.startsWith(listener.filter);
      // An earlier handler of this walk may have closed the screen that this one belongs to.
      if (!isFollowed || !EventBus.listeners.includes(listener)) continue;
      try {
        listener.fn(name, ...brought);
      } catch (failure) {
        Log.error(failure);
      }
    }
  }
}
