import { shellPlugins } from "../device/plugins";
import { DeviceMute } from "../support/DeviceMute";
import { Log } from "../support/Log";
import { Platform } from "../support/Platform";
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

export class Sounds {
  private static hasFailed = false;
  private static readonly loaded = new Set<SoundId>();

  static playMediaUniversal(id: SoundId, _volume = 1): void {
    if (DeviceMute.isMuted()) return;
    try {
      if (Platform.notNative || Platform.isWeb) Sounds.playInPage(id);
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
    if (element) element.preload = "auto";
  }

  private static playInPage(id: SoundId) {
    const element = elementOf(id);
    if (!element) return;
    element.volume = 0.6;
    element.currentTime = 0;
    element.play()?.catch(() => {
      Sounds.hasFailed = true;
      Log.error("Error playing sound");
    });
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
    if (Platform.isIOS) player.preloadComplex(id, file, 1, 1, 0, play, report("load"));
    else player.preloadSimple(id, file, play, report("load"));
  }
}
