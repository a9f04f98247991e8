import { compareText } from "../support/texts/texts";

type Named = { name?: string | null };

/** Orders by character code; entries without a name come last. */
export function byName({ name: a }: Named, { name: b }: Named): number {
  if (a == null || b == null) return Number(a == null) - Number(b == null);
  return compareText(a, b);
}
