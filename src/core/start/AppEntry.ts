import { PushService } from "../device/PushService";
import { setDateLanguage } from "../support/dates/dates";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { spokenLanguage } from "../support/platform/spokenLanguage";
import { DeviceInit } from "./DeviceInit";
import { ensureEnglishFormats } from "./ensureEnglishFormats";
import { LanguageService } from "./LanguageService";

declare global {
  interface Window {
    /** The native shell calls it with each link that opened the app. */
    handleOpenURL?: (url: string) => void;
  }
}

/** Draws the client at once; the device's services follow when the page has loaded and the shell is ready. */
export function startApp(renderRoot: () => void): void {
  if (document.readyState === "complete") setTimeout(awaitShell);
  else window.addEventListener("load", awaitShell, { once: true });

  window.handleOpenURL = (url) => {
    PushService.Instance.handleOpenUrl(url);
  };
  Log.info("Starting application");
  ensureEnglishFormats();
  renderRoot();
  // The language may be that of the edition, which is known only now. Screens don't wait until the device is asked.
  spokenLanguage.code = LanguageService.currentLanguage();
  setDateLanguage(spokenLanguage.code).catch((failure) => Log.error(failure));
}

function awaitShell() {
  document.addEventListener("deviceready", startDevice, { once: true });
  if (Platform.notNative) startDevice();
}

function startDevice() {
  Log.info("Device ready");
  setTimeout(() => DeviceInit.init());
}
