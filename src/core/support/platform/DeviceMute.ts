import { LocalStore } from "../storage/LocalStore";
import { StorageKeys } from "../storage/StorageKeys";

/** The device's sound switch. */
export class DeviceMute {
  private static muted?: string;

  static isMuted(): boolean {
    DeviceMute.muted ??= LocalStore.Instance.getGlobalItem(StorageKeys.deviceMuted, "false");
    return DeviceMute.muted === "true";
  }

  static toggleMute(): void {
    DeviceMute.muted = DeviceMute.isMuted() ? "false" : "true";
    LocalStore.Instance.setGlobalItem(StorageKeys.deviceMuted, DeviceMute.muted);
  }
}
