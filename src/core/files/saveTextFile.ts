import { say } from "../../locales/say";
import { Platform } from "../support/Platform";
import { shellFiles } from "./shellFiles";

/** Offers a text as a download; the shell, which has none, keeps it in the app's folder. */
export async function saveTextFile(name: string, text: string): Promise<void> {
  const content = new Blob([text], { type: "text/plain;charset=utf-8" });
  if (Platform.isNative) {
    const folder = await shellFiles.downloadFolder();
    await shellFiles.write(await shellFiles.file(folder, name, true), content);
    window.alert(say("file.saved", "File saved successfully"));
    return;
  }
  const address = URL.createObjectURL(content);
  const link = Object.assign(document.createElement("a"), { href: address, download: name });
  link.click();
  // The browser reads the address after the click has ended.
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}
