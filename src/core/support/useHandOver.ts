import { type DependencyList, useEffect } from "react";
import { useLatest } from "./useLatest";
import { useStableCallback } from "./useStableCallback";

/**
 * `useLatest` for loaders, which hand the answer to their parent instead of drawing it. After a failure the parent
 * hears of it, and later gets the answer all the same. Without a promise nothing is asked.
 */
export function useHandOver<T>(
  ask: () => Promise<T> | undefined,
  deps: DependencyList,
  onAnswer: ((answer: T) => void) | undefined,
  onFailure?: (failure: unknown) => void,
): void {
  const answer = useStableCallback(onAnswer);
  const fail = useStableCallback(onFailure);
  const { data, error } = useLatest(async () => {
    const asked = ask();
    return asked && { value: await asked };
  }, deps);
  useEffect(() => {
    if (data) answer(data.value);
  }, [data, answer]);
  useEffect(() => {
    if (error) fail(error);
  }, [error, fail]);
}
