import { NativeBridge } from "../../../core/device/NativeBridge";
import type { SoundId } from "../../../core/start/SoundId";
import { Sounds } from "../../../core/start/Sounds";

/** Is heard, and felt by those who exercise with music or without sound. */
export function signal(sound: SoundId): void {
  Sounds.playMediaUniversal(sound);
  NativeBridge.vibrateHaptic();
}

/** A sound that has yet to load comes too late, and without a connection never. */
export const prepareSignals = (sounds: readonly SoundId[]): void => sounds.forEach(Sounds.prepare);
