import { NativeBridge } from "../../../core/device/NativeBridge";
import type { SoundId } from "../../../core/start/SoundId";
import { Sounds } from "../../../core/start/Sounds";

/** Is heard, and felt by those who exercise with music or without sound. */
export function signal(sound: SoundId): void {
  Sounds.playMediaUniversal(sound);
  NativeBridge.vibrateHaptic();
}
