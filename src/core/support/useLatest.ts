import { type DependencyList, useCallback, useEffect, useMemo, useState } from "react";

export interface Latest<T> {
  data: T | undefined;
  error: unknown;
  loading: boolean;
  /** Asks again. What is on screen stays until the new answer is there. */
  retry: () => void;
}

interface Answer<T> {
  question: object;
  data?: T;
  error?: unknown;
  /** The number of the asking that brought this answer. */
  asking: number;
}

/**
 * Asks when the component appears and whenever `deps` change, and shows only the answer to the latest question:
 * answers to earlier ones, and those that come after the component has left, are dropped.
 * With `keep`, the earlier answer stays in `data` while the next question runs (a list that follows a search text).
 */
export function useLatest<T>(
  ask: () => Promise<T> | T,
  deps: DependencyList,
  { keep = false }: { keep?: boolean } = {},
): Latest<T> {
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new question is exactly a change of the caller's deps
  const question = useMemo(() => ({ ask }), deps);
  const [asking, setAsking] = useState(0);
  const [answer, setAnswer] = useState<Answer<T>>();

  useEffect(() => {
    let latest = true;
    (async () => question.ask())().then(
      (data) => latest && setAnswer({ question, data, asking }),
      (error: unknown) =>
        latest &&
        setAnswer((earlier) => {
          const isKept = keep || earlier?.question === question;
          return { question, data: isKept ? earlier?.data : undefined, error: error ?? new Error(), asking };
        }),
    );
    return () => {
      latest = false;
    };
  }, [question, asking, keep]);

  const retry = useCallback(() => setAsking((count) => count + 1), []);
  const isAnswered = answer?.question === question;
  return {
    data: isAnswered || keep ? answer?.data : undefined,
    error: isAnswered && answer.asking === asking ? answer.error : undefined,
    loading: !isAnswered || answer.asking !== asking,
    retry,
  };
}
