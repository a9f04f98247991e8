const mostShown = 20;

/** The pages that a bar offers by their number: all of a few, else those around the one that is shown. */
export function pageNumbers(index: number, count: number): number[] {
  const first = count < 19 ? 0 : Math.max(index - 3, 0);
  const end = Math.min(first + mostShown, count);
  return Array.from({ length: Math.max(end - first, 0) }, (_, offset) => first + offset);
}
