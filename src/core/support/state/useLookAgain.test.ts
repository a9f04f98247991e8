/*
 * Joins `useLatest` and `useLookAgain` over a faked server whose moment of listing and answer time
 * can be set. The pauses run only while nothing is loading, so a slow answer isn't dropped in
 * favour of the next look.
 */
import { act, renderHook } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { useLatest } from "./useLatest";
import { useLookAgain } from "./useLookAgain";

afterEach(() => vi.useRealTimers());

test.each([
  { when: "the server lists it five seconds later", lag: 5000, answerTime: 10, shownAfter: 5500 },
  { when: "each answer takes three seconds", lag: 0, answerTime: 3000, shownAfter: 3100 },
])("what was added to a list is shown when $when", async ({ lag, answerTime, shownAfter }) => {
  vi.useFakeTimers();
  let listedAt = Number.POSITIVE_INFINITY;
  const ask = vi.fn(async () => {
    // Read before the wait: an answer shows the list as it was when asked for.
    const rows = Date.now() < listedAt ? [] : ["new"];
    await new Promise((resolve) => setTimeout(resolve, answerTime));
    return rows;
  });
  const { result } = renderHook(() => {
    const list = useLatest(ask, []);
    return { list, lookAgain: useLookAgain(list) };
  });
  const pass = async (time: number) => {
    // Small steps let React draw and set the next timer in between.
    for (let passed = 0; passed < time; passed += 100) await act(() => vi.advanceTimersByTimeAsync(100));
  };
  await pass(answerTime);
  listedAt = Date.now() + lag;
  act(result.current.lookAgain);
  await pass(shownAfter);
  expect(result.current.list.data).toEqual(["new"]);

  await pass(60_000);
  // The first reading, the one right after adding, and three later looks.
  expect(ask).toHaveBeenCalledTimes(5);
});
