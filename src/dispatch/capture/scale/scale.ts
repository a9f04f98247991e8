import { isMissing } from "../../../core/support/documents/isMissing";
import type { CaptureProperty } from "../CaptureProperty";

/** The numbers that a slider offers. */
export type Scale = { min: number; max: number; step: number };

export function scaleOf({ minimum, maximum, multipleOf }: CaptureProperty): Scale {
  return { min: Number(minimum ?? 0), max: Number(maximum ?? 10), step: Number(multipleOf) || 1 };
}

/** Up to ten steps are marked one by one, more only at the two ends. */
export function markedNumbers({ min, max, step }: Scale): number[] {
  const steps = (max - min) / step;
  if (steps > 10) return [min, max];
  return Array.from({ length: Math.floor(steps + 1e-9) + 1 }, (_, index) => min + index * step);
}

/** Where the slider stands: at the value, else where the schema wants it to start. */
export function positionOf(value: unknown, { default: start, minimum }: CaptureProperty): number {
  const number = Number(isMissing(value) ? (start ?? minimum) : value);
  return Number.isNaN(number) ? 0 : number;
}
