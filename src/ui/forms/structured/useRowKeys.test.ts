import { renderHook } from "@testing-library/react";
import { expect, test } from "vitest";
import { useRowKeys } from "./useRowKeys";

test("a row keeps its key while it is changed, moved, and while others remove the one before", () => {
  const [run, walk, rest] = [
    { name: "run", icon: "run.svg" },
    { name: "walk", icon: "walk.svg" },
    { name: "rest", icon: "rest.svg" },
  ] as const;
  const { result, rerender } = renderHook(useRowKeys, {
    initialProps: [run, walk, rest] as readonly object[],
  });
  const [, second, third] = result.current;
  const stroll = { ...walk, name: "stroll" };
  rerender([run, stroll, rest]);
  expect(result.current.slice(1)).toEqual([second, third]);
  rerender([rest, stroll, run]);
  expect(result.current.slice(0, 2)).toEqual([third, second]);
  rerender(structuredClone([stroll, run]));
  expect(result.current[0]).toBe(second);
});
