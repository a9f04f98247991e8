const restTime = 500;
const idleTime = 5000;
const signs = ["mousemove", "click", "keydown"];

/** Tells whether somebody is at the device. Many signs in a row count as the first and, a moment later, the rest. */
export function watchActivity(onChange: (isActive: boolean) => void): () => void {
  let idleTimer: ReturnType<typeof setTimeout> | undefined;
  let restTimer: ReturnType<typeof setTimeout> | undefined;
  let hasMore = false;

  const handle = () => {
    onChange(true);
    clearTimeout(idleTimer);
    idleTimer = setTimeout(() => onChange(false), idleTime);
    restTimer = setTimeout(() => {
      restTimer = undefined;
      if (!hasMore) return;
      hasMore = false;
      handle();
    }, restTime);
  };
  const notice = () => {
    if (restTimer) hasMore = true;
    else handle();
  };

  for (const sign of signs) window.addEventListener(sign, notice);
  handle();
  return () => {
    for (const sign of signs) window.removeEventListener(sign, notice);
    clearTimeout(idleTimer);
    clearTimeout(restTimer);
  };
}
