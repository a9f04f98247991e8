import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { useTestRun } from "./useTestRun";

test("what was found stays when asking again fails, and goes with another press", async () => {
  const ask = vi.fn().mockResolvedValueOnce(["Ann"]).mockRejectedValue(new Error("Offline"));
  const { result } = renderHook(() => useTestRun(ask));
  act(() => result.current.box.change("all users"));
  await act(async () => result.current.box.run());
  await act(() => result.current.runAgain());
  expect(result.current).toMatchObject({ data: ["Ann"], error: "Offline" });
  await act(async () => result.current.box.run());
  expect(result.current).toMatchObject({ data: undefined, error: "Offline" });
});
