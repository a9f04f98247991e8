/*
 * Checks which publications a place shows and how loudness turns into a meter level.
 */
import { expect, test } from "vitest";
import type { TrackPublication } from "../service/VideoService";
import { chosenPublications } from "./chosenPublications";
import { levelOf } from "./micLevel";

const publication = (trackName: string, kind = "video") => ({ trackName, kind }) as TrackPublication;
const all = [publication("mic", "audio"), publication("camera-17"), publication("screen")];

// The third case has no screen to prefer and falls back to the camera. The last has just a screen,
// which a tile leaves out.
test.each([
  { place: "a tile", given: all, prefersScreen: false, names: ["mic", "camera-17"] },
  { place: "the main view", given: all, prefersScreen: true, names: ["mic", "screen"] },
  { place: "the main view", given: all.slice(0, 2), prefersScreen: true, names: ["mic", "camera-17"] },
  { place: "a tile", given: all.slice(2), prefersScreen: false, names: [] },
])("$place shows $names", ({ given, prefersScreen, names }) => {
  expect(chosenPublications(given, prefersScreen).map(({ trackName }) => trackName)).toEqual(names);
});

// The level is 14 times the logarithm of average / 3: 30 gives 14 × 1 = 14, 95 just reaches the
// cap of 21, and 0 gives minus infinity, which is raised to 0.
test.each([
  [0, 0],
  [3, 0],
  [30, 14],
  [95, 21],
  [255, 21],
])("an average of %d fills the meter to %d", (average, level) => {
  expect(levelOf(new Uint8Array(256).fill(average))).toBeCloseTo(level, 1);
});
