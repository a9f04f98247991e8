/** Whole seconds since a time in milliseconds. */
export function secondsSince(time: number): number {
  return Math.floor((Date.now() - time) / 1000);
}
