import { type DependencyList, useCallback, useEffect, useMemo, useState } from "react";
import { whenReachable } from "../timing/whenReachable";

/** What is known of the answer to a question. `WhenLoaded` draws it in all its states. */
export interface Latest<T> {
  /** Missing means "not known", never "none". Once there, it stays on the screen while the question is asked again. */
  data: T | undefined;
  /** Why the question has no newer answer. It is asked again by itself; meanwhile, say that something is missing. */
  error: unknown;
  /** The first answer, or the one that somebody asked for by `retry`, is on its way. */
  loading: boolean;
  /** `data` is the whole answer to this question. While it isn't, draw no "none", no zero and no "not done". */
  isComplete: boolean;
  /** Asks again now. */
  retry: () => void;
}

interface Answer<T> {
  question: object;
  data?: T;
  error?: unknown;
  isComplete: boolean;
  /** The number of the asking that brought this answer; parts of it come before it. */
  asking?: number;
}

/**
 * The one way to load: asks when the component appears and whenever `deps` change, and again by itself after a
 * failure, so `ask` only reads. Shows only answers to the latest question: others, and those that come after the
 * component has left, are dropped.
 * With `keep`, the earlier answer stays in `data` while the next question runs (a list that follows a search text).
 * An answer that comes in parts can be shown by `showPart` before all of it is there.
 */
export function useLatest<T>(
  ask: (showPart: (part: T) => void) => Promise<T> | T,
  deps: DependencyList,
  { keep = false }: { keep?: boolean } = {},
): Latest<T> {
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new question is exactly a change of the caller's deps
  const question = useMemo(() => ({ ask }), deps);
  const [asking, setAsking] = useState(0);
  const [answer, setAnswer] = useState<Answer<T>>();

  useEffect(() => {
    let isLatest = true;
    let stopWaiting = () => {};
    /** What is known already of the answer to this question stays, unless the change replaces it. */
    const change = (changes: Partial<Answer<T>>) => {
      if (!isLatest) return;
      setAnswer((earlier) => {
        if (earlier?.question === question) return { ...earlier, ...changes };
        return { question, data: keep ? earlier?.data : undefined, isComplete: false, ...changes };
      });
    };
    const run = async (failures: number) => {
      try {
        const data = await question.ask((part) => change({ data: part }));
        change({ data, error: undefined, isComplete: true, asking });
      } catch (error) {
        change({ error: error ?? new Error(), isComplete: false, asking });
        if (isLatest) stopWaiting = whenReachable(() => run(failures + 1), failures + 1);
      }
    };
    void run(0);
    return () => {
      isLatest = false;
      stopWaiting();
    };
  }, [question, asking, keep]);

  const retry = useCallback(() => setAsking((count) => count + 1), []);
  const isAnswered = answer?.question === question;
  const isCurrent = isAnswered && answer.asking === asking;
  return {
    data: isAnswered || keep ? answer?.data : undefined,
    error: isCurrent ? answer.error : undefined,
    loading: !isCurrent,
    isComplete: isAnswered && answer.isComplete,
    retry,
  };
}
