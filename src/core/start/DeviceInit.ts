/*
 * Runs a fixed list of set-up steps for the device, each of them synchronously, and logs how far
 * it got. The steps share nothing but their order, and an exception in one keeps all later ones
 * from running.
 */
import { NativeBridge } from "../device/NativeBridge";
import { PushService } from "../device/PushService";
import { Log } from "../support/Log";
import { Keyboard } from "./Keyboard";
import { LanguageService } from "./LanguageService";
import { Sounds } from "./Sounds";

/**
 * The language comes last, so when an earlier step throws, the client keeps the language that it
 * took at its start.
 */
const steps: [label: string, run: () => void][] = [
  ["configureStatusBar", () => NativeBridge.configureStatusBar()],
  ["configureOrientation", () => NativeBridge.configureOrientation()],
  ["configureKeyboard", () => Keyboard.configureKeyboard()],
  ["listenForEvents", () => Keyboard.listenForEvents()],
  ["preloadAll", () => Sounds.preloadAll()],
  ["configureSentry", () => NativeBridge.configureSentry()],
  ["DeviceNotifications", () => PushService.Instance.register()],
  ["LanguageService", () => LanguageService.initialize()],
];

export const DeviceInit = {
  /** Sets up the device's services one after the other. The first that fails ends it; the client goes on. */
  init(): void {
    let completed = "start";
    try {
      Log.info("Device initialization start");
      for (const [label, run] of steps) {
        run();
        // Set only after the step has returned, so a failure is logged with the step before it.
        completed = label;
      }
      Log.info("Device initialization complete");
    } catch (failure) {
      Log.error(`Device init failure on ${completed}`);
      Log.error(`Error message: ${Log.text(failure)}`);
    }
  },
};
