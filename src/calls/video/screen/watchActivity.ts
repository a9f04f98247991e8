import { throttle } from "../../../core/support/timing/debounce";

const restTime = 500;
const idleTime = 5000;
const signs = ["mousemove", "click", "keydown"];

/** Tells whether somebody is at the device: from the first sign of it until none came for a while. */
export function watchActivity(onChange: (isActive: boolean) => void): () => void {
  let idleTimer: ReturnType<typeof setTimeout> | undefined;
  const notice = throttle(() => {
    onChange(true);
    clearTimeout(idleTimer);
    idleTimer = setTimeout(() => onChange(false), idleTime);
  }, restTime);
  for (const sign of signs) window.addEventListener(sign, notice);
  notice();
  return () => {
    for (const sign of signs) window.removeEventListener(sign, notice);
    notice.cancel();
    clearTimeout(idleTimer);
  };
}
