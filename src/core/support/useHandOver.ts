import { type DependencyList, useEffect } from "react";
import { useStableCallback } from "./useStableCallback";

/**
 * `useLatest` for loaders, which hand the answer to their parent instead of drawing it: asks when the component
 * appears and whenever `deps` change. Answers to earlier questions, and those that come late, reach nobody.
 */
export function useHandOver<T>(
  ask: () => Promise<T> | undefined,
  deps: DependencyList,
  onAnswer: ((answer: T) => void) | undefined,
  onFailure?: (failure: unknown) => void,
): void {
  const answer = useStableCallback(onAnswer);
  const fail = useStableCallback(onFailure);
  useEffect(() => {
    let isLatest = true;
    ask()?.then(
      (value) => isLatest && answer(value),
      (failure) => isLatest && fail(failure),
    );
    return () => {
      isLatest = false;
    };
    // biome-ignore lint/correctness/useExhaustiveDependencies: a new question is exactly a change of the caller's deps
  }, deps);
}
