/*
 * Lays out the buttons beside the chat's text field, in one row for phones and another for the
 * browser. On a phone, "Attach" opens a sheet of things to add, and "Send" closes the row; in the
 * browser, a plus button takes the files. Files from either way go to the handlers of one
 * `useChatFiles`, whose `approval` drives the dialog at the end. Text, mentions and size belong to
 * the parent, which is reached through callbacks.
 */
import { type SyntheticEvent, useState } from "react";
import { useIntl } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import { Platform } from "../../core/support/platform/Platform";
import { ComposerButtons } from "../../streams/composer/ComposerButtons";
import { ComposerFeature } from "../../streams/composer/ComposerFeature";
import { ComposerIcon } from "../../streams/composer/ComposerIcon";
import { composerLabels } from "../../streams/composer/composerLabels";
import UploadApprovalDialog from "../../ui/files/UploadApprovalDialog";
import type { ActionMenuItem } from "../../ui/menus/ActionMenuList";
import ActionSheet from "../../ui/menus/ActionSheet";
import { ChatMessageType } from "../channels/ChatMessageType";
import SendButton from "./SendButton";
import { useChatFiles } from "./useChatFiles";

type ChatToolbarProps = {
  channelId: string;
  /**
   * Gets the event itself, because the composer compares the pressed button with the focused
   * element.
   */
  triggerSend: (press: SyntheticEvent) => void;
  startSend: (kind: ChatMessageType) => void;
  startAtSearch: () => void;
  /**
   * Only changes how "Send" looks on a phone. A press without text still arrives, and the composer
   * ignores it.
   */
  sendReady: boolean;
  onResize: () => void;
  /**
   * Picks the icon; the composer holds the state that `onResize` flips.
   */
  expand: boolean;
};

const { button, dragDrop } = ComposerButtons;
/** Milliseconds after which each button of a phone follows the one before. */
const delay = 200;

/** What can be put into a message beside its text. */
export default function ChatToolbar(props: ChatToolbarProps) {
  const { channelId, startSend, startAtSearch, onResize, expand } = props;
  const { formatMessage } = useIntl();
  const [isSheetOpen, setSheetOpen] = useState(false);
  const { drop, approval } = useChatFiles(channelId);

  const tools = {
    atSearch: button(ComposerIcon.AtSign, startAtSearch),
    resize: button(expand ? ComposerIcon.Shrink : ComposerIcon.Expand, onResize),
  };
  // Only the phone's row contains this button, and nothing else opens the sheet.
  const media = button(
    ComposerIcon.Media,
    () => {
      NativeBridge.vibrateHaptic();
      setSheetOpen(true);
    },
    formatMessage({ id: "chat.attach", defaultMessage: "Attach" }),
  );
  // The order is also the order of appearance: the space counts as a place, so "Send" is fifth and
  // fades in after 5 × 200 = 1000 ms.
  const row = Platform.isMobile
    ? [
        media,
        <span key="space" className="chat-toolbar-space" />,
        tools.atSearch,
        tools.resize,
        <SendButton key="send" triggerSend={props.triggerSend} disableSend={!props.sendReady} />,
      ]
    : [dragDrop(ComposerIcon.Plus, drop), tools.atSearch, tools.resize];

  // Every icon passed here needs an entry in `composerLabels`; the `!` hides a missing one from
  // the type check.
  const choice = (feature: ComposerFeature, icon: ComposerIcon, fn: () => void): ActionMenuItem => ({
    id: String(feature),
    icon,
    label: formatMessage(composerLabels[icon]!),
    fn,
  });
  const { Camera, Video, Images, Gif, Meeting, Attachment } = ComposerFeature;
  // The GIF and attachment entries do nothing in `fn`, since their files arrive through
  // `fileHandler`. A meeting has no file and goes to the parent through `startSend`.
  const choices: ActionMenuItem[] = [
    choice(Camera, ComposerIcon.Camera, drop.camera),
    choice(Video, ComposerIcon.Video, drop.video),
    choice(Images, ComposerIcon.Library, drop.library),
    {
      ...choice(Gif, ComposerIcon.Gif, () => {}),
      fileHandler: { onDrop: drop.onDrop },
      fileAccept: [".gif", "image/gif"],
    },
    choice(Meeting, ComposerIcon.Meeting, () => startSend(ChatMessageType.Meeting)),
    { ...choice(Attachment, ComposerIcon.Fileplus, () => {}), fileHandler: { onDrop: drop.onDrop } },
  ];
  return (
    <div role="toolbar" className="chat-toolbar">
      {row.map((tool, position) => (
        <span
          key={position}
          className={Platform.isMobile ? "fade-in" : undefined}
          style={{ animationDelay: `${(position + 1) * delay}ms` }}
        >
          {tool}
        </span>
      ))}
      <ActionSheet
        bottom
        show={isSheetOpen}
        close={() => setSheetOpen(false)}
        opts={{
          buttons: choices,
          cancelButton: formatMessage({ id: "button.back", defaultMessage: "Back" }),
        }}
      />
      <UploadApprovalDialog {...approval} />
    </div>
  );
}
