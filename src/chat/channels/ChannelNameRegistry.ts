import { signedOut } from "../../core/server/sessionEvents";
import { ChannelKind } from "./ChannelKind";

export type ChannelName = { id: string; name: string; kind: string; resolved?: false };

const names = new Map<string, ChannelName>();
signedOut.listen(() => names.clear());

/** What is known of the channels that were listed or opened. Who gets notified of a message depends on it. */
export const ChannelNameRegistry = {
  /** A name that is not known yet may follow; the kind must not wait for it. */
  registerName(id: string, name: string | null | undefined, kind: string | null | undefined): void {
    const known = names.get(id);
    names.set(id, { id, name: name || known?.name || "", kind: kind || known?.kind || "" });
  },

  getChannelName(id: string): ChannelName {
    if (id === ChannelKind.Inbox) return { id, name: "inbox", kind: ChannelKind.Inbox, resolved: false };
    return names.get(id) ?? { id, name: "", kind: "", resolved: false };
  },
};
