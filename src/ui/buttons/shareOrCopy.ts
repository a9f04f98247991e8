import { NativeBridge } from "../../core/device/NativeBridge";
import { notices } from "../notices/notices";

type ShareOptions = Parameters<typeof NativeBridge.socialShare>[0];

/** Opens the device's share sheet. Where there is none, the text goes to the clipboard. */
export function shareOrCopy(options: ShareOptions): void {
  if (NativeBridge.canShare()) {
    NativeBridge.socialShare(options);
    return;
  }
  NativeBridge.copyToClipboard([options.message, ...(options.files ?? [])].filter(Boolean).join("\n"));
  notices.show({ id: "share.copied", defaultMessage: "Copied. Paste it wherever you want to share it." });
}
