const source = "onmessage = ({ data: { id, ms } }) => setTimeout(() => postMessage(id), ms)";

const waiting = new Map<number, () => void>();
let last = 0;
let worker: Worker | undefined;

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
  // Rings where there are no workers, too.
  const timeout = setTimeout(ring, ms);
  waiting.set(id, ring);
  worker ??= startWorker();
  worker?.postMessage({ id, ms });
  return cancel;
}

function startWorker(): Worker | undefined {
  if (typeof Worker === "undefined") return undefined;
  const address = URL.createObjectURL(new Blob([source], { type: "text/javascript" }));
  const started = new Worker(address);
  started.onmessage = ({ data }: MessageEvent<number>) => waiting.get(data)?.();
  return started;
}
