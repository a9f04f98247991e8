import { Platform } from "../support/platform/Platform";
import { FileDownloader } from "./FileDownloader";

/** Offers a text as a download; the shell, which has none, keeps it among the files on the device. */
export async function saveTextFile(name: string, text: string): Promise<void> {
  const content = new Blob([text], { type: "text/plain;charset=utf-8" });
  if (Platform.isNative) {
    await FileDownloader.keep(name, content);
    return;
  }
  const address = URL.createObjectURL(content);
  const link = Object.assign(document.createElement("a"), { href: address, download: name });
  link.click();
  // The browser reads the address after the click has ended.
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}
