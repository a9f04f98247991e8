import { useEffect, useState } from "react";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { loadTracker } from "../loadTracker";
import type { Tracker } from "../trackers/Tracker";

const attempts = 3;
const pause = 3000;

/** The tracker of that id. The one before stays until it is there; without an id there is none. */
export function useLoadedTracker(id?: string | null) {
  const [asking, setAsking] = useState(0);
  const [answer, setAnswer] = useState<{ id: string; tracker?: Tracker; error?: unknown }>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: another asking asks again
  useEffect(() => {
    if (!id) return setAnswer(undefined);
    let isWanted = true;
    let timer: ReturnType<typeof setTimeout>;
    const attempt = (left: number): Promise<void> =>
      loadTracker(id).then(
        (tracker) => {
          if (isWanted) setAnswer({ id, tracker });
        },
        (error) => {
          if (!isWanted) return;
          if (left > 1) timer = setTimeout(attempt, pause, left - 1);
          else setAnswer((before) => ({ id, tracker: before?.tracker, error }));
        },
      );
    attempt(attempts);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [id, asking]);

  const error = answer?.id === id ? answer?.error : undefined;
  const retry = () => setAsking((count) => count + 1);
  // All attempts of somebody who is in a tunnel fail.
  useBusEvent(EventBus.SystemConnected, () => error && retry());

  return {
    tracker: id ? answer?.tracker : undefined,
    isPending: Boolean(id) && answer?.id !== id,
    error,
    retry,
  };
}
