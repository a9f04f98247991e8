// biome-ignore lint/suspicious/noExplicitAny: the arguments are those of the wrapped function
type AnyFunction = (...args: any[]) => void;

type Delayed<F extends AnyFunction> = ((...args: Parameters<F>) => void) & {
  /** Forgets the waiting call. */
  cancel(): void;
  /** Makes the waiting call now. */
  flush(): void;
  isWaiting(): boolean;
};

/**
 * Calls `fn` with the latest arguments once `wait` ms have passed without a further call, and at the latest
 * `maxWait` ms after the first call that is still waiting. With `leading`, a call after a quiet time runs at once,
 * and only those that follow it wait.
 */
export function debounce<F extends AnyFunction>(
  fn: F,
  wait: number,
  { maxWait = Number.POSITIVE_INFINITY, leading = false }: { maxWait?: number; leading?: boolean } = {},
): Delayed<F> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waiting: Parameters<F> | undefined;
  let firstCall = 0;
  let lastCall = Number.NEGATIVE_INFINITY;

  const cancel = () => {
    clearTimeout(timer);
    timer = undefined;
    waiting = undefined;
  };
  const flush = () => {
    const args = waiting;
    cancel();
    if (args) fn(...args);
  };
  const delayed = (...args: Parameters<F>) => {
    const now = Date.now();
    const isQuiet = now - lastCall >= wait;
    lastCall = now;
    if (leading && isQuiet && !waiting) {
      fn(...args);
      return;
    }
    if (!waiting) firstCall = now;
    waiting = args;
    clearTimeout(timer);
    timer = setTimeout(flush, Math.max(0, Math.min(wait, firstCall + maxWait - now)));
  };
  return Object.assign(delayed, { cancel, flush, isWaiting: () => waiting !== undefined });
}

/** Calls `fn` at once, then at most every `wait` ms; the latest call made in between follows at the end. */
export function throttle<F extends AnyFunction>(
  fn: F,
  wait: number,
  { leading = true }: { leading?: boolean } = {},
): Delayed<F> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waiting: Parameters<F> | undefined;

  const pause = () => {
    timer = setTimeout(() => {
      timer = undefined;
      flush();
    }, wait);
  };
  const flush = () => {
    const args = waiting;
    if (!args) return;
    waiting = undefined;
    clearTimeout(timer);
    pause();
    fn(...args);
  };
  const cancel = () => {
    clearTimeout(timer);
    timer = undefined;
    waiting = undefined;
  };
  const throttled = (...args: Parameters<F>) => {
    waiting = args;
    if (timer !== undefined) return;
    if (leading) flush();
    else pause();
  };
  return Object.assign(throttled, { cancel, flush, isWaiting: () => waiting !== undefined });
}
