import type { KeyboardEvent } from "react";
import { readingSign } from "../layout/readingSign";

const steps: Record<string, readonly [next: number, down: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/**
 * Where an arrow key leads among what stands in rows: to the next one in reading order, or down. With Alt or Cmd it leads
 * through the browser's history.
 */
export function arrowStep({ key, altKey, ctrlKey, metaKey }: KeyboardEvent) {
  const step = steps[key];
  if (!step || altKey || ctrlKey || metaKey) return;
  return { next: step[0] * readingSign(), down: step[1] };
}
