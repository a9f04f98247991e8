import { dayjs } from "../../core/support/dates";
import { Platform } from "../../core/support/Platform";
import FaIcon from "../../ui/components/FaIcon";
import RichTextView from "../../ui/text/RichTextView";
import "./assistant.css";

type AssistantSpeechBubbleProps = { body?: string; name: string; date: Date };

/** One message of the assistant. */
export default function AssistantSpeechBubble({ body = "", name, date }: AssistantSpeechBubbleProps) {
  return (
    <div className="assistant-row">
      <span className="assistant-avatar">
        <FaIcon icon="fas fa-comment-dots" />
      </span>
      <div className="assistant-bubble">
        <RichTextView text={body} tag="div" linkify linebreak />
        <small>
          {name} {dayjs(date).format(Platform.isWeb ? "ddd LT" : "LT")}
        </small>
      </div>
    </div>
  );
}
