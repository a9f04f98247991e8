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

/** What somebody was answered before they left. It isn't complete where some of its parts are missing. */
export type EarlierAnswer<T> = { data: T; isComplete: boolean };

type Question<T> = { ask: (showPart: (part: T) => void) => Promise<T> | T; earlier?: EarlierAnswer<T> };

interface Answer<T> {
  question: Question<T>;
  data?: T;
  error?: unknown;
  isComplete: boolean;
  /** The number of the asking that brought this answer; parts of it come before it. */
  asking?: number;
}

/** What is known of the question's answer, whichever was answered last. */
const known = <T>(question: Question<T>, last: Answer<T> | undefined, keep: boolean): Answer<T> =>
  last?.question === question
    ? last
    : { question, data: keep ? last?.data : undefined, isComplete: false, ...question.earlier };

/**
 * The one way to load: asks when the component appears and whenever `deps` change, and again by itself after a
 * failure, so `ask` only reads. Shows only answers to the latest question: others, and those that come after the
 * component has left, are dropped.
 * With `keep`, the earlier answer stays in `data` while the next question runs (a list that follows a search text).
 * With `earlier`, whoever comes back finds what it gives, as if they had stayed.
 * An answer that comes in parts can be shown by `showPart` before all of it is there.
 */
export function useLatest<T>(
  ask: Question<T>["ask"],
  deps: DependencyList,
  { keep = false, earlier }: { keep?: boolean; earlier?: () => EarlierAnswer<T> | undefined } = {},
): Latest<T> {
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new question is exactly a change of the caller's deps
  const question = useMemo((): Question<T> => ({ ask, earlier: earlier?.() }), deps);
  const [asking, setAsking] = useState(0);
  const [answer, setAnswer] = useState<Answer<T>>();

  useEffect(() => {
    let isLatest = true;
    let stopWaiting = () => {};
    /** What is known already of the answer to this question stays, unless the change replaces it. */
    const change = (changes: Partial<Answer<T>>) => {
      if (isLatest) setAnswer((last) => ({ ...known(question, last, keep), ...changes }));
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
  const { data, error, isComplete, asking: answered } = known(question, answer, keep);
  const isCurrent = answered === asking;
  return { data, error: isCurrent ? error : undefined, loading: !isCurrent, isComplete, retry };
}
