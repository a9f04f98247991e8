import type { ComponentType } from "react";
import type { InboxBehaviorInfo } from "../InboxStep";
import BehaviorEmpty from "./BehaviorEmpty";
import { InboxChatBehavior, InboxManagedChatBehavior } from "./InboxChatBehavior";
import InboxDispatchBehavior from "./InboxDispatchBehavior";
import InboxScheduleBehavior from "./InboxScheduleBehavior";

export type InboxBehaviorProps = {
  info: InboxBehaviorInfo;
  /** The entry left the inbox meanwhile. */
  isGone: boolean;
  /** True: something was done. */
  complete: (done: boolean) => void;
};

const kinds: Record<string, ComponentType<InboxBehaviorProps> | undefined> = {
  dispatch: InboxDispatchBehavior,
  schedule: InboxScheduleBehavior,
  chat: InboxChatBehavior,
  managedChat: InboxManagedChatBehavior,
};

/** Does what a step asks for before its entry moves on. */
export default function InboxBehaviorHost(props: InboxBehaviorProps) {
  const kind = props.info.behavior?.behavior ?? "";
  const Behavior = (Object.hasOwn(kinds, kind) && kinds[kind]) || BehaviorEmpty;
  return <Behavior {...props} />;
}
