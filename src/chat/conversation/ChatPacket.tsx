import { type CSSProperties, memo, type ReactNode, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { dayjs } from "../../core/support/dates/dates";
import { Platform } from "../../core/support/platform/Platform";
import UserAvatar, { userHue } from "../../ui/avatars/UserAvatar";
import LongPress from "../../ui/buttons/LongPress";
import { isToday } from "../../ui/dates/dateSteps";
import { focusHere } from "../../ui/focus/lostFocus";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";
import { ChannelKind } from "../channels/ChannelKind";
import { ChatDataSchema } from "../transport/ChatDataSchema";
import type { Packet } from "../transport/Packet";
import type { ChatPanel } from "./ChatPanel";
import MessageMenu from "./MessageMenu";
import { isOwn, isRobot } from "./messageRow";
import PacketBody from "./PacketBody";
import SendingNote from "./SendingNote";
import type { TranslationResult, Translations } from "./TranslateService";

type ChatPacketProps = {
  packet: Packet;
  hasFooter: boolean;
  isConnected: boolean;
  panel: ChatPanel;
  translation?: TranslationResult;
  onTranslate: (add: (others: Translations) => Translations) => void;
  /** No day stands above it. */
  isDated?: boolean;
  /** Of the channel: between two people no names are needed. */
  kind?: string;
};

/** One message of a conversation. */
function ChatPacket(props: ChatPacketProps) {
  const { packet, hasFooter, isConnected, isDated, panel, kind, translation, onTranslate } = props;
  const [isDeleting, setDeleting] = useState(false);
  const you = useIntl().formatMessage({ id: "dispatch.response.you", defaultMessage: "You" });
  const sender = isRobot(packet) ? "bot" : isOwn(packet) ? "self" : "other";
  const remove = (deletion: Promise<void>) => {
    setDeleting(true);
    return deletion.catch((failure) => {
      setDeleting(false);
      throw failure;
    });
  };
  const body = <PacketBody packet={packet} panel={panel} translation={translation} />;
  const translate = (result: TranslationResult) =>
    onTranslate((others) => ({ ...others, [packet.key]: result }));
  const menu = { packet, panel, onDelete: remove, onTranslate: translate };

  if (sender === "bot" && packet.payloadSchema === ChatDataSchema.Dispatch) {
    return (
      <div className="chat-notice">
        <WithMenu {...menu} className={isDeleting ? "speech-bubble-deleting" : undefined}>
          {body}
        </WithMenu>
      </div>
    );
  }
  return (
    <div
      className={classNames("chat-packet", `chat-packet-${sender}`, isConnected && "chat-packet-connected")}
    >
      {sender === "other" && <UserAvatar id={packet.userId} size={38} profilePopup />}
      {sender === "bot" && <FaIcon icon={BrandConfig.myStreamIcon()} className="chat-robot text-muted" />}
      {/* Others' have their face, which is read out, too. A text would be in what people copy from the chat. */}
      {sender === "self" && <span role="img" aria-label={you} className="visually-hidden" />}
      <div className="chat-packet-content">
        <WithMenu
          {...menu}
          className={classNames(
            `speech-bubble speech-bubble-${sender}`,
            Boolean(packet.attachmentId || packet.sending?.files.length) && "speech-bubble-file",
            packet.sending && "speech-bubble-sending",
            isDeleting && "speech-bubble-deleting",
          )}
          style={{ "--hue": 240 - Number(userHue(packet.userId ?? "") ?? 0) } as CSSProperties}
        >
          {body}
        </WithMenu>
        {packet.sending && <SendingNote message={packet.sending} />}
        {hasFooter && <Footer packet={packet} isNamed={kind !== ChannelKind.Direct} isDated={isDated} />}
      </div>
    </div>
  );
}

export default memo(ChatPacket);

type WithMenuProps = {
  packet: Packet;
  panel: ChatPanel;
  className?: string;
  style?: CSSProperties;
  onDelete: (deletion: Promise<void>) => Promise<void>;
  onTranslate: (translation: TranslationResult) => void;
  children: ReactNode;
};

/** What a message says, with the menu that a long press or the other mouse button opens. */
function WithMenu({ packet, className, style, children, ...menu }: WithMenuProps) {
  const { formatMessage } = useIntl();
  const content = useRef<HTMLDivElement>(null);
  const [isMenuOpen, setMenuOpen] = useState(false);
  const open = () => setMenuOpen(true);
  const openHere = (message: HTMLElement) => {
    const focused = document.activeElement;
    // A long press leaves the focus where it was, and whoever goes by ear would come back from the menu to there. Android
    // tells of it twice: the second time, the menu has the focus.
    if (!focused?.matches("textarea, [role=menuitem]") && !message.contains(focused)) focusHere(message);
    open();
  };
  return (
    <div className="chat-bubble-line">
      <LongPress
        onLongClick={openHere}
        onContextMenu={(event) => {
          // A dispatch that was opened from here has the browser's own menu.
          if (!event.currentTarget.contains(event.target as Node)) return;
          event.preventDefault();
          openHere(event.currentTarget);
        }}
        className={className}
        style={style}
      >
        <div ref={content} dir="auto">
          {children}
        </div>
      </LongPress>
      {Platform.isWeb && (
        <button
          type="button"
          className="chat-more"
          aria-label={formatMessage({ id: "chat.message-menu", defaultMessage: "Message menu" })}
          aria-haspopup="menu"
          // Whoever writes keeps the focus.
          onMouseDown={(event) => event.preventDefault()}
          onClick={open}
        >
          <FaIcon icon="far fa-ellipsis-h" />
        </button>
      )}
      {isMenuOpen && (
        <MessageMenu {...menu} packet={packet} anchor={content.current} close={() => setMenuOpen(false)} />
      )}
    </div>
  );
}

type FooterProps = Pick<ChatPacketProps, "packet" | "isDated"> & { isNamed: boolean };

function Footer({ packet, isNamed, isDated }: FooterProps) {
  const time = dayjs(packet.time);
  const format = Platform.isWeb ? "ddd LT" : "LT";
  const name = isRobot(packet) ? BrandConfig.myStreamSender() : packet.userName;
  const first = name?.trim().split(/\s+/)[0];
  return (
    <div className="chat-footer">
      {isNamed && first && (
        <>
          <bdi>{first}</bdi> -{" "}
        </>
      )}
      <bdi>{time.format(isDated && !isToday(time) ? "ll LT" : format)}</bdi>
    </div>
  );
}
