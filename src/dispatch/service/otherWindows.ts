import { EventBus } from "../../core/support/events/EventBus";

const changes: readonly string[] = [
  EventBus.DispatchLocalCreate,
  EventBus.DispatchLocalUpdate,
  EventBus.DispatchLocalDelete,
];

/** The other windows of this browser show the same dispatches, and read them again when they were changed here. */
const windows = new BroadcastChannel("dispatches");
windows.onmessage = () => EventBus.send(EventBus.DispatchLatestChange);
EventBus.subscribe((event) => {
  if (changes.includes(event)) windows.postMessage(event);
}, EventBus.MsgDispatch);
