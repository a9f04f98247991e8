import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { useVoipPrice } from "./useVoipPrice";
import { VoipPhone } from "./VoipPhone";

test("a price goes with its number at once, also where its answer comes late", () => {
  vi.useFakeTimers();
  const answers = new Map<string, () => void>();
  vi.spyOn(VoipPhone.Instance, "getPrice").mockImplementation((number, onReply) => {
    const price = number.startsWith("+49") ? 0.02 : 3;
    answers.set(number, () => onReply({ data: { retrieveVoipPrice: { result: true, price } } } as never));
  });
  const { result, rerender } = renderHook(({ number }) => useVoipPrice(number), {
    initialProps: { number: "+49 89 5550" },
  });
  act(() => vi.advanceTimersByTime(1000));
  act(() => answers.get("+49 89 5550")!());
  expect(result.current).toBe(0.02);
  rerender({ number: "+882 16 5550" });
  expect(result.current).toBeUndefined();
  act(() => vi.advanceTimersByTime(1000));
  rerender({ number: "+49 89 5551" });
  act(() => answers.get("+882 16 5550")!());
  expect(result.current).toBeUndefined();
});
