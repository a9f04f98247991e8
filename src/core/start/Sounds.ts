import { shellPlugins } from "../device/plugins";
import { Log } from "../support/Log";
import { DeviceMute } from "../support/platform/DeviceMute";
import { Platform } from "../support/platform/Platform";
import { SoundId } from "./SoundId";

interface Sound {
  /** Id of the page's audio element. */
  element: string;
  file: string;
}

const sounds: Record<SoundId, Sound> = {
  [SoundId.Start]: { element: "audioStart", file: "static/audio/sound-start.mp3" },
  [SoundId.Click]: { element: "audioClick", file: "static/audio/sound-click.mp3" },
  [SoundId.Send]: { element: "audioSend", file: "static/audio/sound-send.mp3" },
  [SoundId.Receive]: { element: "audioReceive", file: "static/audio/sound-receive-lower.mp3" },
  [SoundId.ReceiveMuted]: { element: "audioReceiveMuted", file: "static/audio/sound-receive-muted.mp3" },
  [SoundId.TimerComplete]: { element: "timerComplete", file: "static/audio/sound-timer-complete.wav" },
  [SoundId.TimerEnding]: { element: "timerEnding", file: "static/audio/sound-timer-ending.wav" },
  [SoundId.TimerEnds]: { element: "timerEnds", file: "static/audio/sound-timer-ends.wav" },
  [SoundId.TimerMin]: { element: "timerMin", file: "static/audio/sound-timer-min.wav" },
  [SoundId.Peaceful]: { element: "timerPeaceful", file: "static/audio/sound-finish.mp3" },
  [SoundId.Gong]: { element: "timerGong", file: "static/audio/sound-gong.mp3" },
  [SoundId.Bell1]: { element: "timerBell1", file: "static/audio/sound-1-bell.mp3" },
  [SoundId.Bell3]: { element: "timerBell3", file: "static/audio/sound-3-bell.mp3" },
};

function soundOf(id: SoundId): Sound {
  const sound = sounds[id];
  if (!sound) console.error("Unknown id");
  return sound ?? { element: "unknown", file: "unknown" };
}

function elementOf(id: SoundId): HTMLAudioElement | undefined {
  const element = document.getElementById(soundOf(id).element);
  return element instanceof HTMLAudioElement ? element : undefined;
}

/** Plays the sounds of a browser. */
let output: AudioContext | undefined;
const recordings = new Map<SoundId, Promise<AudioBuffer>>();

/** Safari plays nothing that no touch led to, as when a rest ends, except through an output that a touch has woken. */
function wakeOutput(): void {
  if (Platform.isNative || !window.AudioContext) return;
  output ??= new AudioContext();
  // The system may have put it to sleep again, as during a call or behind another app.
  if (output.state !== "running") output.resume().catch(() => {});
}
for (const touch of ["click", "keydown"]) {
  document.addEventListener(touch, wakeOutput, { capture: true, passive: true });
}
document.addEventListener("visibilitychange", () => {
  if (output && !document.hidden) wakeOutput();
});

async function fetchRecording(address: string): Promise<AudioBuffer> {
  const answer = await fetch(address);
  return output!.decodeAudioData(await answer.arrayBuffer());
}

export class Sounds {
  private static hasFailed = false;
  private static readonly loaded = new Set<SoundId>();

  static playMediaUniversal(id: SoundId, _volume = 1): void {
    if (DeviceMute.isMuted()) return;
    try {
      if (Platform.notNative || Platform.isWeb) void Sounds.playInPage(id);
      else if (!Sounds.hasFailed) Sounds.playInShell(id);
    } catch (failure) {
      Sounds.hasFailed = true;
      Log.error(`Error playing sound ${Log.text(failure)}`);
    }
  }

  /** Nothing to do ahead: the shell's player takes each sound on its first use. */
  static preloadAll(): void {}

  /** Has the page load a sound whose moment is coming. */
  static prepare(id: SoundId): void {
    const element = elementOf(id);
    if (!element || !output || recordings.has(id)) return;
    const recording = fetchRecording(element.src);
    recordings.set(id, recording);
    recording.catch(() => recordings.delete(id));
  }

  private static async playInPage(id: SoundId): Promise<void> {
    Sounds.prepare(id);
    try {
      const buffer = await recordings.get(id);
      // A sleeping output would play it late, together with all others.
      if (!buffer || output?.state !== "running") return;
      const volume = new GainNode(output, { gain: 0.6 });
      volume.connect(output.destination);
      const source = new AudioBufferSourceNode(output, { buffer });
      source.connect(volume);
      source.start();
    } catch {
      Log.error("Error playing sound");
    }
  }

  private static playInShell(id: SoundId) {
    const player = shellPlugins().plugins?.NativeAudio;
    if (!player) return;
    const report = (step: string) => (failure: unknown) => Log.error(`Audio ${id} ${step} - ${failure}`);
    const play = () => player.play(id, () => {}, report("play"));
    if (Sounds.loaded.has(id)) {
      play();
      return;
    }
    Sounds.loaded.add(id);
    const { file } = soundOf(id);
    // What the player still has from before a reload of the page, it doesn't load again.
    const playKept = (failure: unknown) => {
      report("load")(failure);
      play();
    };
    if (Platform.isIOS) player.preloadComplex(id, file, 1, 1, 0, play, playKept);
    else player.preloadSimple(id, file, play, playKept);
  }
}
