import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { useVoipPrice } from "./useVoipPrice";
import { VoipPhone } from "./VoipPhone";

const priced = (price: number) => ({ data: { retrieveVoipPrice: { result: true, price } } }) as never;

test("a price goes with its number at once, also where its answer comes late", () => {
  vi.useFakeTimers();
  const answers = new Map<string, () => void>();
  vi.spyOn(VoipPhone.Instance, "getPrice").mockImplementation((number, onReply) => {
    const price = number.startsWith("+49") ? 0.02 : 3;
    answers.set(number, () => onReply(priced(price)));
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
  act(() => vi.advanceTimersByTime(1000));
  act(() => answers.get("+49 89 5551")!());
  act(() => answers.get("+882 16 5550")!());
  expect(result.current).toBe(0.02);
});

test("a short number has a price once a longer one had", () => {
  vi.useFakeTimers();
  const asked: string[] = [];
  vi.spyOn(VoipPhone.Instance, "getPrice").mockImplementation((number, onReply) => {
    asked.push(number);
    if (number !== "+4989") onReply(priced(0.02));
  });
  const { rerender } = renderHook(({ number }) => useVoipPrice(number), {
    initialProps: { number: "+49891" },
  });
  for (const number of ["+49891", "+498911", "+4989112", "+498911", "+4989", "+498"]) {
    rerender({ number });
    act(() => vi.advanceTimersByTime(1000));
  }
  expect(asked).toEqual(["+4989112", "+498911", "+4989"]);
});
