import type { ComponentType } from "react";
import { getPath } from "../../core/support/documents/paths";

export type KindPart<Props> = ComponentType<Props> & { fetch?: () => Promise<unknown> };

/** All that the client knows of one kind that stored documents name. `Described` is what a document says of it. */
export type Kind<Props, Described, Sample = Described> = {
  /** What draws it; `lazyPart` makes one that loads on first use. */
  Part: KindPart<Props>;
  /** What stands in the document from the start, where nobody has entered anything. */
  start?: (described: Described) => unknown;
  /** Paths of the other values that it looks at, or all of them. It is drawn again when one of these changes. */
  reads?: (described: Described) => readonly string[] | "all";
  /** One for each of its faces, for the page `/test`. */
  samples: readonly Sample[];
};

/** Whether a kind finds the same in both documents, apart from its own value. */
export function readsTheSame<Described>(
  { reads }: Pick<Kind<never, Described>, "reads">,
  described: Described,
  before: unknown,
  after: unknown,
): boolean {
  if (!reads || before === after) return true;
  const paths = reads(described);
  return paths !== "all" && paths.every((path) => Object.is(getPath(before, path), getPath(after, path)));
}
