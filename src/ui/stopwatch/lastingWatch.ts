import { placeBefore, tellPlace } from "../layout/thrownPage";
import type { Stopwatch } from "./Stopwatch";

type LeftWatch = { elapsed: number; isRunning: boolean; leftAt: number };

/** For as long as a watch is in use. Gives back what ends that. */
export const tellWatch = (name: string, watch: Stopwatch): (() => void) =>
  tellPlace(name, (): LeftWatch => {
    const { elapsed, isRunning } = watch;
    return { elapsed, isRunning, leftAt: Date.now() };
  });

/** Where a watch would stand by now if the phone hadn't thrown its page away. */
export function watchBefore(name: string): Pick<LeftWatch, "elapsed" | "isRunning"> | undefined {
  const left = placeBefore<LeftWatch>(name);
  if (!left) return undefined;
  const { elapsed, isRunning, leftAt } = left;
  return { isRunning, elapsed: isRunning ? elapsed + Date.now() - leftAt : elapsed };
}
