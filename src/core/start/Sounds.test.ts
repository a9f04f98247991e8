import { beforeEach, expect, test, vi } from "vitest";
import { DeviceMute } from "../support/DeviceMute";
import { Platform } from "../support/Platform";
import { Keyboard } from "./Keyboard";
import { SoundId } from "./SoundId";
import { Sounds } from "./Sounds";

beforeEach(() => Platform.initialize("mobile"));

test("the shell loads a sound on its first use, and a muted device plays none", () => {
  const calls: string[] = [];
  vi.stubGlobal("cordova", {});
  vi.stubGlobal("plugins", {
    NativeAudio: {
      preloadSimple: (id: string, file: string, done: () => void) => {
        calls.push(`load ${id} ${file}`);
        done();
      },
      play: (id: string) => calls.push(`play ${id}`),
    },
  });
  Sounds.playMediaUniversal(SoundId.Send);
  Sounds.playMediaUniversal(SoundId.Send);
  DeviceMute.toggleMute();
  Sounds.playMediaUniversal(SoundId.Send);
  DeviceMute.toggleMute();
  expect(calls).toEqual(["load send static/audio/sound-send.mp3", "play send", "play send"]);
});

test("every sound has its element in both pages, with a file that exists", async () => {
  const { existsSync, readFileSync } = await import("node:fs");
  const play = vi.spyOn(HTMLMediaElement.prototype, "play").mockResolvedValue();
  for (const page of ["index.html", "phone.html"]) {
    document.body.innerHTML = readFileSync(page, "utf8");
    play.mockClear();
    for (const id of Object.values(SoundId)) Sounds.playMediaUniversal(id);
    expect(play).toHaveBeenCalledTimes(13);
    for (const audio of document.querySelectorAll("audio")) {
      expect(existsSync(`public${audio.getAttribute("src")}`)).toBe(true);
    }
  }
});

test("listeners learn what the keyboard is after it settled", () => {
  vi.useFakeTimers();
  vi.stubGlobal("cordova", {});
  vi.stubGlobal("Keyboard", {});
  Keyboard.listenForEvents();
  const seen: boolean[] = [];
  const id = Keyboard.subscribe((isOpen) => seen.push(isOpen));
  window.dispatchEvent(new Event("keyboardDidShow"));
  window.dispatchEvent(new Event("keyboardDidHide"));
  expect(seen).toEqual([]);
  vi.runAllTimers();
  Keyboard.unsubscribe(id);
  window.dispatchEvent(new Event("keyboardDidShow"));
  vi.runAllTimers();
  expect(seen).toEqual([false, false]);
});
