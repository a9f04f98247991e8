import { Menu, MenuItem } from "@mui/material";
import { NativeBridge } from "../../core/device/NativeBridge";
import { fileAddress } from "../../core/files/attachmentAddress";
import { useAppContext } from "../../core/server/useSession";
import { Platform } from "../../core/support/platform/Platform";
import { unescapeHtml } from "../../core/support/texts/texts";
import { say } from "../../locales/say";
import { useAttachment } from "../../ui/files/useAttachment";
import { notices } from "../../ui/notices/notices";
import { AdminPacketService } from "../transport/AdminPacketService";
import type { Packet } from "../transport/Packet";
import type { ChatPanel } from "./ChatPanel";
import { isOwn } from "./messageRow";
import { TranslateService, type TranslationResult } from "./TranslateService";

type MessageMenuProps = {
  packet: Packet;
  panel: ChatPanel;
  anchor: HTMLElement | null;
  close: () => void;
  onTranslate: (translation: TranslationResult) => void;
  /** Shows that the message is being deleted. */
  onDelete: (deletion: Promise<void>) => Promise<void>;
};

/** What can be done with a message. */
export default function MessageMenu(props: MessageMenuProps) {
  const { packet, panel, anchor, close, onTranslate, onDelete } = props;
  const { profile, isAdmin } = useAppContext();
  const { loaded } = useAttachment(packet.attachmentId);
  const stored = packet.body ?? "";
  const text = unescapeHtml(stored);
  const file = fileAddress(loaded?.record.url ?? "");

  const translate = async () => {
    if (!profile.translate) {
      notices.show({ id: "chat.no-language", defaultMessage: "Please set your target language" });
      return;
    }
    // The service reads HTML, and no long addresses: quotes are no markup, and much longer escaped.
    const html = stored.replace(/&(#039|quot);/g, unescapeHtml);
    const translation = await TranslateService.translate(html, profile.translate).catch(() => undefined);
    if (translation) onTranslate(translation);
  };
  const remove = () => {
    const source = isAdmin ? AdminPacketService.Instance : undefined;
    onDelete(panel.deletePacket(packet, source)).catch((failure) =>
      notices.fail(failure, { id: "chat.delete-failed", defaultMessage: "Error deleting message" }),
    );
  };

  const item = (text: string, action: () => unknown, color?: string) => (
    <MenuItem
      key={text}
      sx={{ color }}
      onClick={() => {
        close();
        void action();
      }}
    >
      {text}
    </MenuItem>
  );
  return (
    <Menu open anchorEl={anchor} onClose={close}>
      {item(say("menu.copy", "Copy"), () => NativeBridge.copyToClipboard(text))}
      {item(say("menu.translate", "Translate"), translate)}
      {Platform.isMobile &&
        item(say("menu.read-aloud", "Read aloud"), () => NativeBridge.textToSpeach({ text }))}
      {Platform.isMobile &&
        item(say("menu.share", "Share"), () =>
          NativeBridge.socialShare({ message: text, subject: "Chat", files: file ? [file] : undefined }),
        )}
      {file && item(say("menu.copy-url", "Copy url"), () => NativeBridge.copyToClipboard(file))}
      {(isAdmin || isOwn(packet)) && item(say("button.delete", "Delete"), remove, "error.main")}
    </Menu>
  );
}
