import { FormattedMessage } from "react-intl";
import ChatScroll from "../../chat/conversation/ChatScroll";
import { useChatPanel } from "../../chat/conversation/useChatPanel";
import { useStore } from "../../core/support/state/Store";
import Empty from "../../ui/loading/Empty";
import type { AdminTabProps } from "../frame/AdminTabProps";
import "./channels.css";

/** What is said in the channel, for its org's admins to read and, where they must, to delete. */
export default function ChatTab({ view }: AdminTabProps) {
  const panel = useChatPanel(view.id, true);
  const { isLoaded, packets } = useStore(panel);
  if (isLoaded && packets.length === 0) {
    return (
      <Empty
        icon="fal fa-comments"
        title={<FormattedMessage id="admin.chat.empty" defaultMessage="Nobody has written here yet." />}
      />
    );
  }
  return (
    <div className="admin-chat">
      <ChatScroll panel={panel} />
    </div>
  );
}
