/*
 * Checks which options are found again by their key after the page's memory is emptied, and which
 * are lost with it. Storage and memory are both cleared before each test.
 */
import { beforeEach, expect, test } from "vitest";
import { LocalStore } from "../support/storage/LocalStore";
import { givenOptions } from "./givenOptions";
import { signedOut } from "./sessionEvents";

/** What only the page remembers is gone; what is stored on the device stays. */
const reload = () => signedOut.send();

beforeEach(() => {
  localStorage.clear();
  reload();
});

test("the options of a screen outlive a reload, also when another one is opened again and again", () => {
  const key = givenOptions.keep({ script: "7" });
  // Equal options share one key, so a hundred openings add one entry and stay below the limit of
  // 50.
  for (let time = 0; time < 100; time++) givenOptions.keep({});
  reload();
  expect(givenOptions.find(key)).toEqual({ script: "7" });
  LocalStore.Instance.clear();
  reload();
  expect(givenOptions.find(key)).toBeUndefined();
});

test("long options serve their screen, but take no room on the device", () => {
  const short = givenOptions.keep({ script: "7" });
  const long = { text: "x".repeat(1_000_000) };
  // The very same object comes back, from memory and not from a parsed copy.
  expect(givenOptions.find(givenOptions.keep(long))).toBe(long);
  expect(JSON.stringify({ ...localStorage }).length).toBeLessThan(1000);
  reload();
  expect(givenOptions.find(short)).toEqual({ script: "7" });
});
