import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Refusal } from "../server/Refusal";
import { ensureGone } from "./ensure";

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const lost = new TypeError("Failed to fetch");

test.each([
  { what: "whose answer got lost", failure: lost, listed: 3000, outcome: "gone" },
  { what: "that never arrived", failure: lost, listed: 60_000, outcome: "failed" },
  { what: "that the server refuses", failure: new Refusal(), listed: 3000, outcome: "failed" },
])(
  "a deletion $what, of what is listed for $listed ms, has $outcome",
  async ({ failure, listed, outcome }) => {
    const end = Date.now() + listed;
    const deletion = ensureGone(
      () => Promise.reject(failure),
      async () => Date.now() < end,
    ).then(
      () => "gone",
      () => "failed",
    );
    await vi.advanceTimersByTimeAsync(6000);
    expect(await deletion).toBe(outcome);
  },
);
