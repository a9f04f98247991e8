import ChatScroll from "../../chat/conversation/ChatScroll";
import { useChatPanel } from "../../chat/conversation/useChatPanel";
import type { AdminTabProps } from "../frame/AdminTabProps";
import "./channels.css";

/** What is said in the channel, for its org's admins to read and, where they must, to delete. */
export default function ChatTab({ view }: AdminTabProps) {
  const panel = useChatPanel(view.id, true);
  return (
    <div className="admin-chat">
      <ChatScroll panel={panel} />
    </div>
  );
}
