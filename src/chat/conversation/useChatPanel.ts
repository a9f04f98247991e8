import { useEffect, useMemo } from "react";
import { signedOut } from "../../core/server/sessionEvents";
import { AdminPacketService } from "../transport/AdminPacketService";
import { PacketService } from "../transport/PacketService";
import { ChatPanel } from "./ChatPanel";

const mostKept = 12;
/** The channels seen last, so that coming back to one shows it at once. */
const panels = new Map<string, ChatPanel>();
signedOut.listen(() => panels.clear());

function panelOf(channelId: string, isAdmin: boolean): ChatPanel {
  const key = `${isAdmin} ${channelId}`;
  const panel =
    panels.get(key) ??
    new ChatPanel(channelId, isAdmin ? AdminPacketService.Instance : PacketService.Instance);
  panels.delete(key);
  panels.set(key, panel);
  if (panels.size > mostKept) panels.delete(panels.keys().next().value!);
  return panel;
}

/** The messages of a channel, kept current while the component is there. */
export function useChatPanel(channelId: string, isAdmin = false): ChatPanel {
  const panel = useMemo(() => panelOf(channelId, isAdmin), [channelId, isAdmin]);
  useEffect(() => panel.open(), [panel]);
  return panel;
}
