import type { Random } from "../Random";
import type { Color } from "./png";

export const limit = (value: number): number => Math.max(0, Math.min(1, value));

export function mix(from: Color, to: Color, part: number): Color {
  return [
    from[0] + (to[0] - from[0]) * part,
    from[1] + (to[1] - from[1]) * part,
    from[2] + (to[2] - from[2]) * part,
  ];
}

/** A gentle line through chance heights between 0 and 1. */
export function makeNoise(random: Random): (x: number) => number {
  const heights = Float64Array.from({ length: 256 }, () => random.next());
  return (x) => {
    const left = Math.floor(x);
    const part = x - left;
    const eased = part * part * (3 - 2 * part);
    return heights[left & 255]! * (1 - eased) + heights[(left + 1) & 255]! * eased;
  };
}
