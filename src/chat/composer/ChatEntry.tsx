import { TextareaAutosize } from "@mui/material";
import { type KeyboardEvent, type ReactNode, useLayoutEffect, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { Keyboard } from "../../core/start/Keyboard";
import { Platform } from "../../core/support/Platform";
import { truncate } from "../../core/support/texts";
import { useUnfinished } from "../../core/unfinished/useUnfinished";
import FaIcon from "../../ui/components/FaIcon";
import type { ChannelDisplay } from "../channels/ChannelDisplay";
import { ChannelKind } from "../channels/ChannelKind";
import type { ChatMessageType } from "../channels/ChatMessageType";
import { SendQueue } from "../transport/SendQueue";
import ChatToolbar from "./ChatToolbar";
import "./composer.css";
import MentionPopup, { everybody, type MentionKeys } from "./MentionPopup";
import { findMentionSearch, idsFromMessage, insertMention, type Mention } from "./mentions";
import SendButton from "./SendButton";
import { useSwipe } from "./useSwipe";

export type ChatEntryProps = {
  channelId: string;
  /** Missing until it is found; meanwhile one can write. */
  channel?: ChannelDisplay;
  isEditable: boolean;
  startSend: (kind: ChatMessageType) => void;
  /** Leaves the chat, on phones. */
  onClose?: () => void;
};

const mostRows = 10;
const rowHeight = 28;

const expandedRows = () =>
  Math.floor(
    Platform.isMobile
      ? (Platform.screenHeight() - 100) / rowHeight / 2
      : (0.8 * Platform.screenHeight()) / rowHeight,
  );

/** Writes the messages of one channel. What was chosen and typed belongs to it: another channel gets another composer. */
export default function ChatEntry({ channelId, channel, isEditable, startSend, onClose }: ChatEntryProps) {
  const { formatMessage } = useIntl();
  const { content: text = "", keep: setText } = useUnfinished<string>("message", channelId);
  const [isExpanded, setExpanded] = useState(false);
  const input = useRef<HTMLTextAreaElement>(null);
  const mentions = useMentions(text, setText, input);
  const swipe = useSwipe({ up: Keyboard.openKeyboard, down: Keyboard.closeKeyboard, right: onClose });

  const send = () => {
    if (!text) return;
    SendQueue.send({ channel: channelId, msg: { text }, ...mentions.take() });
    setText("");
    setExpanded(false);
  };

  const handleKey = (event: KeyboardEvent<HTMLTextAreaElement>) => {
    // An Enter that ends the choice of a character is none of the message.
    if (event.nativeEvent.isComposing || mentions.handleKey(event)) return;
    if (event.key !== "Enter" || Platform.isMobile || isExpanded || event.shiftKey) return;
    event.preventDefault();
    if (event.ctrlKey) {
      const { currentTarget: field } = event;
      field.setRangeText("\n", field.selectionStart, field.selectionEnd, "end");
      setText(field.value);
    } else send();
  };

  const name = channel?.name ?? "";
  const placeholder =
    channel?.kind === ChannelKind.Direct
      ? formatMessage({ id: "chat.message", defaultMessage: "Message..." })
      : truncate(name, Platform.isMobile ? 20 : 40, "...", false);
  const toolbar = (
    <ChatToolbar
      channelId={channelId}
      triggerSend={send}
      startSend={startSend}
      startAtSearch={mentions.start}
      sendReady={Boolean(text)}
      onResize={() => setExpanded(!isExpanded)}
      expand={isExpanded}
    />
  );
  let field: ReactNode = (
    <TextareaAutosize
      ref={input}
      value={text}
      placeholder={placeholder}
      aria-label={placeholder || formatMessage({ id: "chat.message", defaultMessage: "Message..." })}
      dir="auto"
      enterKeyHint={Platform.isWeb ? "send" : undefined}
      disabled={!isEditable}
      minRows={isExpanded ? expandedRows() : 1}
      maxRows={isExpanded ? expandedRows() : mostRows}
      onChange={(event) => setText(event.target.value)}
      onSelect={mentions.follow}
      onKeyDown={handleKey}
    />
  );
  if (!isEditable) {
    field = (
      <div className="chat-locked text-muted">
        <FaIcon icon="fal fa-lock" /> {name}
      </div>
    );
  }

  return (
    <div
      className={`chat-entry ${Platform.isMobile ? "chat-entry-phone" : "chat-entry-web"}`}
      {...(Platform.isMobile && swipe)}
    >
      {mentions.search && isEditable && (
        <MentionPopup
          ref={mentions.popup}
          channelId={channelId}
          search={mentions.search.text}
          onClose={mentions.complete}
        />
      )}
      {field}
      {isEditable && (
        <>
          {Platform.isWeb && text && <SendButton triggerSend={send} />}
          {toolbar}
        </>
      )}
    </div>
  );
}

/** Follows an "@" that is being typed, and remembers who was chosen for the next message. */
function useMentions(
  text: string,
  setText: (text: string) => void,
  input: { readonly current: HTMLTextAreaElement | null },
) {
  const popup = useRef<MentionKeys>(null);
  const chosen = useRef<{ people: Mention[]; notifyAll: boolean }>({ people: [], notifyAll: false });
  const [caret, setCaret] = useState(0);
  /** The "@" whose search has ended. */
  const [ended, setEnded] = useState<number>();
  const found = findMentionSearch(text, caret);
  const search = found && found.at !== ended ? found : undefined;
  if (ended !== undefined && text[ended] !== "@") setEnded(undefined);

  const nextCaret = useRef<number>(undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caret is placed once the text is there
  useLayoutEffect(() => {
    if (nextCaret.current === undefined) return;
    input.current?.setSelectionRange(nextCaret.current, nextCaret.current);
    nextCaret.current = undefined;
  }, [text]);

  const change = (next: { text: string; caret: number }) => {
    nextCaret.current = next.caret;
    setText(next.text);
    setCaret(next.caret);
    input.current?.focus();
  };

  return {
    search,
    popup,
    handleKey: (event: KeyboardEvent) => Boolean(search && popup.current?.handleKey(event)),
    follow: () => setCaret(input.current?.selectionStart ?? 0),

    start() {
      const at = input.current?.selectionStart ?? text.length;
      change({ text: `${text.slice(0, at)}@${text.slice(at)}`, caret: at + 1 });
    },

    complete(choice?: Mention | typeof everybody) {
      if (!search) return;
      setEnded(search.at);
      if (!choice) return;
      if (choice === everybody) chosen.current.notifyAll = true;
      else chosen.current.people.push(choice);
      change(insertMention(text, search, choice === everybody ? choice : choice.username));
    },

    /** Whom the message tells; the next one begins anew. */
    take() {
      const { people, notifyAll } = chosen.current;
      chosen.current = { people: [], notifyAll: false };
      return { ids: idsFromMessage(text, people), notifyAll };
    },
  };
}
