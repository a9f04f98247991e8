/*
 * Renders `useLatest` in a bare component and steers when and how its questions are answered. The
 * first two tests hold promises open through `answers` and settle them in a chosen order; the
 * others take prepared outcomes one after another, the last under faked timers. Together they pin
 * down what stays in `data`, and when `loading`, `error` and `isComplete` change.
 */
import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { EventBus } from "../events/EventBus";
import { useLatest } from "./useLatest";

function answers() {
  const waiting: Record<string, { resolve: (value: string) => void; reject: (error: unknown) => void }> = {};
  const ask = (id: string) =>
    new Promise<string>((resolve, reject) => {
      waiting[id] = { resolve, reject };
    });
  return { waiting, ask };
}

test("an answer to an earlier question is dropped", async () => {
  const { waiting, ask } = answers();
  const { result, rerender } = renderHook(({ id }) => useLatest(() => ask(id), [id]), {
    initialProps: { id: "a" },
  });
  rerender({ id: "b" });
  await act(async () => waiting.b!.resolve("of b"));
  // The new id has run the effect's cleanup, so `isLatest` is false for a's run and its answer
  // sets nothing.
  await act(async () => waiting.a!.resolve("of a"));
  expect(result.current).toMatchObject({ data: "of b", loading: false });
});

test("the answer of another id is never shown, not even for one drawing", async () => {
  const { waiting, ask } = answers();
  const drawn: (string | undefined)[] = [];
  const { rerender } = renderHook(
    ({ id }) => {
      const { data } = useLatest(() => ask(id), [id]);
      // Noted at each drawing, because `result.current` would show only the last one and miss a
      // wrong value that was soon replaced.
      drawn.push(`${id}: ${data}`);
    },
    { initialProps: { id: "a" } },
  );
  await act(async () => waiting.a!.resolve("of a"));
  rerender({ id: "b" });
  expect(drawn).not.toContain("b: of a");
  await act(async () => waiting.b!.reject(new Error("offline")));
  expect(drawn.at(-1)).toBe("b: undefined");
});

test("a failed refresh keeps what is on screen, and another try clears the error", async () => {
  // Functions, so that the rejection arises only when its turn comes; made beforehand, it would
  // count as unhandled.
  const outcomes = [() => "first", () => Promise.reject(new Error("offline")), () => "second"];
  const { result } = renderHook(() => useLatest(async () => outcomes.shift()!(), []));
  await waitFor(() => expect(result.current.data).toBe("first"));
  act(() => result.current.retry());
  expect(result.current).toMatchObject({ data: "first", loading: true });
  await waitFor(() => expect(result.current.error).toBeInstanceOf(Error));
  expect(result.current.data).toBe("first");
  act(() => result.current.retry());
  await waitFor(() => expect(result.current).toMatchObject({ data: "second", error: undefined }));
});

test("a failed question is asked again by itself, and says until then that its answer is incomplete", async () => {
  const outcomes = ["first", "offline", "ill", "still ill", "second"];
  const ask = vi.fn(async () => {
    // The mock records a call before it runs this, so the first call finds a length of 1 and takes
    // index 0.
    const outcome = outcomes[ask.mock.calls.length - 1]!;
    if (outcome === "first" || outcome === "second") return outcome;
    throw new Error(outcome);
  });
  vi.useFakeTimers();
  const { result, unmount } = renderHook(() => useLatest(ask, []));
  const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  await pass(0);
  expect(result.current.isComplete).toBe(true);
  act(() => result.current.retry());
  // `loading` stays false throughout: tries that follow by themselves keep the number of the
  // asking, which the first failure has already answered.
  const missing = { data: "first", loading: false, isComplete: false };
  await pass(0);
  expect(result.current).toMatchObject({ ...missing, error: new Error("offline") });
  window.dispatchEvent(new Event("online"));
  await pass(0);
  expect(result.current).toMatchObject({ ...missing, error: new Error("ill") });
  EventBus.sendImmediately(EventBus.SystemConnected);
  await pass(0);
  expect(result.current).toMatchObject({ ...missing, error: new Error("still ill") });
  // No event this time: passing time alone brings the fifth try.
  await pass(60_000);
  expect(result.current).toMatchObject({ data: "second", error: undefined, isComplete: true });
  unmount();
  window.dispatchEvent(new Event("online"));
  await pass(600_000);
  // One call for each outcome: after the component has left, neither the event nor ten minutes
  // bring another.
  expect(ask).toHaveBeenCalledTimes(5);
});
