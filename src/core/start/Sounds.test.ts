import { existsSync, readFileSync } from "node:fs";
import { beforeEach, expect, test, vi } from "vitest";
import { DeviceMute } from "../support/platform/DeviceMute";
import { Platform } from "../support/platform/Platform";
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
        // Reports success at once, so the first play follows within the same call.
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
  // Three requests give one load and two plays: the second finds the sound loaded, and the muted
  // third reaches the plugin not at all.
  expect(calls).toEqual(["load send static/audio/sound-send.mp3", "play send", "play send"]);
});

test("a sound that the shell has loaded before the page was loaded anew plays on its first use, too", () => {
  const play = vi.fn();
  const preloadSimple = (_id: string, _file: string, _done: () => void, fail: (reason: string) => void) =>
    fail("A reference already exists for the specified audio id.");
  vi.stubGlobal("cordova", {});
  vi.stubGlobal("plugins", { NativeAudio: { preloadSimple, play } });
  Sounds.playMediaUniversal(SoundId.Gong);
  // A failed load still leads to a play, because the player may have kept the sound.
  expect(play).toHaveBeenCalledOnce();
});

test("a browser plays every sound of both pages once somebody has touched the page, also after a call or by keyboard", async () => {
  const played: unknown[] = [];
  const outputs: Output[] = [];
  class Output {
    state = "running";
    /**
     * Hands the data back undecoded, so that a played buffer still tells which file it came from.
     */
    decodeAudioData = async (data: unknown) => data;
    constructor() {
      outputs.push(this);
    }
    async resume() {
      this.state = "running";
    }
  }
  // Serves as volume node and as source; only the source is started, so each sound is recorded
  // once.
  class Player {
    constructor(_output: Output, { buffer }: { buffer?: unknown }) {
      this.start = () => void played.push(buffer);
    }
    start: () => void;
    connect() {}
  }
  vi.stubGlobal("AudioContext", Output);
  vi.stubGlobal("GainNode", Player);
  vi.stubGlobal("AudioBufferSourceNode", Player);
  vi.stubGlobal("fetch", async (address: string) => {
    const { pathname } = new URL(address);
    // The "recording" is the file's path and whether it exists under public, as in
    // "/static/audio/sound-send.mp3 true".
    return { arrayBuffer: async () => `${pathname} ${existsSync(`public${pathname}`)}` };
  });
  const playAll = async () => {
    for (const id of Object.values(SoundId)) Sounds.playMediaUniversal(id);
    // Gives the chain of fetching, decoding and starting time to finish.
    await new Promise((resolve) => setTimeout(resolve, 10));
  };
  document.body.innerHTML = readFileSync("index.html", "utf8");
  await playAll();
  // Before a touch there is no output, so nothing is even fetched.
  expect(played).toEqual([]);
  document.body.click();
  await playAll();
  const elements = (page: string) => readFileSync(page, "utf8").match(/<audio.*/g);
  expect(elements("phone.html")).toEqual(elements("index.html"));
  expect(new Set(played)).toEqual(
    new Set([...document.querySelectorAll("audio")].map((audio) => `${audio.getAttribute("src")} true`)),
  );
  // One play for each of the 13 ids; the set above would hide a sound played twice.
  expect(played).toHaveLength(13);

  for (const event of ["click", "keydown", "visibilitychange"]) {
    outputs[0]!.state = "interrupted";
    document.dispatchEvent(new Event(event));
    // Each event wakes the sleeping output, and the list still has one entry because no second
    // output is made.
    expect(outputs.map(({ state }) => state)).toEqual(["running"]);
  }
});

test("listeners learn what the keyboard is after it settled", () => {
  vi.useFakeTimers();
  vi.stubGlobal("cordova", {});
  // Without this plugin, listenForEvents would register nothing.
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
  // Two events give two calls, but both run after the keyboard has closed and so report false. The
  // third event comes after unsubscribing and adds nothing.
  expect(seen).toEqual([false, false]);
});
