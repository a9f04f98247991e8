/** The colour of a ring that is filled to `percentage`: strongest in the middle, paler towards both ends. */
export function ringColor(scheme: string, percentage: number): string {
  if (scheme === "blue") return "#32a1ff";
  const rest = scheme === "redgreen" ? 100 - percentage : percentage;
  const hue = Math.floor((120 * (100 - rest)) / 100);
  const saturation = 1 - Math.abs(percentage - 50) / 100;
  return `hsl(${hue}, ${saturation * 100}%, 50%)`;
}
