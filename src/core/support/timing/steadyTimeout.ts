import type { Alarm } from "./steadyClock";
import SteadyClock from "./steadyClock?worker&inline";

const waiting = new Map<number, () => void>();
let last = 0;
let clock: { postMessage: (alarm: Alarm) => void } | undefined;

/**
 * A timeout that keeps its time while the page is hidden. The page's own timers get one turn a second then, and after
 * some minutes one a minute; those of a worker go on. Returns how to call it off.
 */
export function steadyTimeout(done: () => void, ms: number): () => void {
  const id = ++last;
  const cancel = () => {
    clearTimeout(timeout);
    waiting.delete(id);
  };
  const ring = () => {
    cancel();
    done();
  };
  // Rings also where the browser, or the shell around it, allows no worker.
  const timeout = setTimeout(ring, ms);
  waiting.set(id, ring);
  clock ??= startClock();
  clock.postMessage({ id, ms });
  return cancel;
}

function startClock(): NonNullable<typeof clock> {
  try {
    const worker = new SteadyClock();
    worker.onmessage = ({ data }: MessageEvent<number>) => waiting.get(data)?.();
    return worker;
  } catch {
    return { postMessage: () => {} };
  }
}
