import { TextareaAutosize } from "@mui/material";
import {
  type ChangeEvent,
  type KeyboardEvent,
  type ReactNode,
  type SyntheticEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { useIntl } from "react-intl";
import { Keyboard } from "../../core/start/Keyboard";
import { Platform } from "../../core/support/platform/Platform";
import { truncate } from "../../core/support/texts/texts";
import { hasSoftKeyboard } from "../../ui/focus/hasSoftKeyboard";
import FaIcon from "../../ui/icons/FaIcon";
import { isComposing } from "../../ui/keyboard/isComposing";
import type { ChannelDisplay } from "../channels/ChannelDisplay";
import { ChannelKind } from "../channels/ChannelKind";
import type { ChatMessageType } from "../channels/ChatMessageType";
import { SendQueue } from "../transport/SendQueue";
import ChatToolbar from "./ChatToolbar";
import "./composer.css";
import MentionPopup, { everybody, type MentionKeys } from "./MentionPopup";
import { findMentionSearch, idsFromMessage, insertMention, type Mention, withPlainSigns } from "./mentions";
import SendButton from "./SendButton";
import { type Draft, useDraft } from "./useDraft";
import { useSwipe } from "./useSwipe";
import { useTypingAnywhere } from "./useTypingAnywhere";

type ChatEntryProps = {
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

/** More would push "Send" out of a low window in the browser, where bars stand over the chat. */
function rowsInSight(): number {
  const [bars, lineHeight] = [230, 22];
  return Platform.isMobile
    ? Number.POSITIVE_INFINITY
    : Math.max(2, Math.floor((Platform.screenHeight() - bars) / lineHeight));
}

/** Writes the messages of one channel. What was chosen and typed belongs to it: another channel gets another composer. */
export default function ChatEntry({ channelId, channel, isEditable, startSend, onClose }: ChatEntryProps) {
  const { formatMessage } = useIntl();
  const { draft, change } = useDraft(channelId);
  const { text } = draft;
  const setText = (next: string) => change({ text: next });
  const [isExpanded, setExpanded] = useState(false);
  // Before the soft keyboard takes half of the screen. Whoever looked for the chat by its name has it open already.
  const [roomyRows] = useState(() => Math.max(mostRows, expandedRows()));
  const input = useRef<HTMLTextAreaElement>(null);
  const mentions = useMentions(draft, change, input);
  useTypingAnywhere(input);
  // Browsers put the caret before a text that is there already. (Safari would give the focus to a field without it.)
  useLayoutEffect(() => {
    const field = input.current;
    if (field === document.activeElement) field?.setSelectionRange(field.value.length, field.value.length);
  }, []);
  const swipe = useSwipe({ up: Keyboard.openKeyboard, down: Keyboard.closeKeyboard, right: onClose });

  const send = ({ currentTarget: pressed }: SyntheticEvent) => {
    // Screen readers and keys give "Send" the focus. They write on here, unless that would bring the keyboard back.
    if (pressed === document.activeElement && !Keyboard.isPutAway) input.current?.focus();
    if (!text) return;
    const ids = idsFromMessage(text, draft.people);
    const notifyAll = draft.notifyAll && text.includes(everybody);
    SendQueue.send({ channel: channelId, msg: { text }, ids, notifyAll });
    setText("");
    setExpanded(false);
  };

  const handleKey = (event: KeyboardEvent<HTMLTextAreaElement>) => {
    const { key, shiftKey, currentTarget: field } = event;
    // On a Mac, it's the Option key that begins a new line.
    const beginsLine = event.ctrlKey || event.altKey;
    const isSending = key === "Enter" && Platform.isWeb && !isExpanded && !shiftKey && !beginsLine;
    // An Enter that ends the choice of a character is none of the message.
    if (isComposing(event) || mentions.handleKey(event, isSending)) return;
    if (isSending) {
      event.preventDefault();
      send(event);
    } else if (key === "Enter" && Platform.isWeb && beginsLine && !shiftKey) {
      event.preventDefault();
      field.setRangeText("\n", field.selectionStart, field.selectionEnd, "end");
      setText(field.value);
    }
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
  const rows = Math.min(isExpanded ? roomyRows : mostRows, rowsInSight());
  let field: ReactNode = (
    <TextareaAutosize
      ref={input}
      autoFocus={!hasSoftKeyboard()}
      value={text}
      placeholder={placeholder}
      aria-label={placeholder || formatMessage({ id: "chat.message", defaultMessage: "Message..." })}
      dir="auto"
      enterKeyHint={Platform.isWeb ? "send" : undefined}
      disabled={!isEditable}
      minRows={isExpanded ? rows : 1}
      maxRows={rows}
      onChange={(event) => {
        mentions.handleChange(event);
        setText(event.target.value);
      }}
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
          field={input}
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

/** Follows an "@" that is being typed, and puts who is chosen into the draft. */
function useMentions(
  { text, people }: Draft,
  changeDraft: (part: Partial<Draft>) => void,
  input: { readonly current: HTMLTextAreaElement | null },
) {
  const popup = useRef<MentionKeys>(null);
  /** Missing until somebody was in the field. */
  const [caret, setCaret] = useState<number>();
  /** Each "@" that was typed, until its search ends: one can come back to it. */
  const [begun, setBegun] = useState<readonly number[]>([]);
  const found = findMentionSearch(text, caret ?? 0);
  const search = found && begun.includes(found.at) ? found : undefined;
  const signs = withPlainSigns(text);
  if (begun.some((at) => signs[at] !== "@")) setBegun(begun.filter((at) => signs[at] === "@"));

  const nextCaret = useRef<number>(undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caret is placed once the text is there
  useLayoutEffect(() => {
    if (nextCaret.current === undefined) return;
    input.current?.setSelectionRange(nextCaret.current, nextCaret.current);
    nextCaret.current = undefined;
  }, [text]);

  const begin = (at: number) => setBegun((others) => [...others, at]);
  /** What changes before an "@" moves it. */
  const move = (next: string, end: number) => {
    const growth = next.length - text.length;
    setBegun((places) => places.map((at) => (at < end - growth ? at : at + growth)));
  };
  const change = ({ caret, ...part }: Partial<Draft> & { text: string; caret: number }) => {
    nextCaret.current = caret;
    move(part.text, caret);
    changeDraft(part);
    setCaret(caret);
    input.current?.focus();
  };

  return {
    search,
    popup,
    handleKey: (event: KeyboardEvent, isSending: boolean) =>
      Boolean(search && popup.current?.handleKey(event, isSending)),
    follow: () => setCaret(input.current?.selectionStart ?? 0),

    handleChange({ target, nativeEvent }: ChangeEvent<HTMLTextAreaElement>) {
      const { data, inputType } = nativeEvent as InputEvent;
      const { value, selectionEnd: end } = target;
      move(value, end);
      // Some keyboards put in whole words. Who pastes one with an "@" looks for nobody.
      if (withPlainSigns(data ?? "").includes("@") && !/Paste|Drop/.test(inputType)) {
        begin(withPlainSigns(value).lastIndexOf("@", end - 1));
      }
      setCaret(end);
    },

    start() {
      const at = (caret === undefined ? undefined : input.current?.selectionStart) ?? text.length;
      const before = text.slice(0, at);
      // Behind a word it would belong to an address.
      const next = findMentionSearch(`${before}@`, at + 1) ? `${before}@` : `${before} @`;
      change({ text: next + text.slice(at), caret: next.length });
      begin(next.length - 1);
    },

    complete(choice?: Mention | typeof everybody) {
      if (!search) return;
      setBegun(begun.filter((at) => at !== search.at));
      if (!choice) return;
      const isEverybody = choice === everybody;
      change({
        ...insertMention(text, search, isEverybody ? choice : choice.username),
        ...(isEverybody ? { notifyAll: true } : { people: [...people, choice] }),
      });
    },
  };
}
