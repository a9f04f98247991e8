/** One entry of a column of the phone's wheel selector. */
type WheelEntry = { description: string; value: number };

export function wheelColumn(count: number, describe: (index: number) => string, step = 1): WheelEntry[] {
  return Array.from({ length: count }, (_, index) => ({ description: describe(index), value: index * step }));
}
