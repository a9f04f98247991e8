import type { ReadOptions } from "./GraphClient";

/** Shows what is kept of an answer while the server is asked: who comes back to a screen needn't wait for it. */
export async function knownFirst<Answer>(
  ask: (options: ReadOptions) => Promise<Answer | undefined>,
  showKnown: (known: Answer) => void,
): Promise<Answer> {
  const known = await ask({ fetchPolicy: "cache-only" });
  if (known) showKnown(known);
  return (await ask({ fetchPolicy: "network-only" }))!;
}
