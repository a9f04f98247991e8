import { dayjs } from "../../core/support/dates/dates";
import { Platform } from "../../core/support/platform/Platform";
import RichTextView from "../../ui/text/RichTextView";
import AssistantAvatar from "./AssistantAvatar";
import "./assistant.css";

type AssistantSpeechBubbleProps = { body?: string; name: string; date: number };

/** One message of the assistant. */
export default function AssistantSpeechBubble({ body = "", name, date }: AssistantSpeechBubbleProps) {
  return (
    <div className="assistant-row">
      <AssistantAvatar id="1" size={38} />
      <div className="assistant-bubble">
        <div dir="auto">
          <RichTextView text={body} tag="div" linkify linebreak />
        </div>
        <small>
          {name} {dayjs(date).format(Platform.isWeb ? "ddd LT" : "LT")}
        </small>
      </div>
    </div>
  );
}
