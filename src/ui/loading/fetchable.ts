import { type ComponentType, type LazyExoticComponent, lazy } from "react";

// biome-ignore lint/suspicious/noExplicitAny: each part has properties of its own
type Part = ComponentType<any>;
type Module<P extends Part> = { default: P };

/** A part that loads when it is first shown, or before that. */
export type FetchablePart<P extends Part = Part> = LazyExoticComponent<P> & { fetch: () => Promise<unknown> };

/**
 * Like `lazy`, but a part that was fetched ahead shows at once. React never shows a part that it had to wait for
 * sooner than 300 ms after the last such wait, which at the start of the client would add up.
 */
export function fetchable<P extends Part>(load: () => Promise<Module<P>>): FetchablePart<P> {
  let fetched: Module<P> | undefined;
  const fetch = async () => {
    fetched ??= await load();
    return fetched;
  };
  const atOnce = (module: Module<P>) =>
    // biome-ignore lint/suspicious/noThenProperty: answers like a promise, without waiting for the next turn
    ({ then: (show: (module: Module<P>) => void) => show(module) }) as Promise<Module<P>>;
  return Object.assign(
    lazy(() => (fetched ? atOnce(fetched) : fetch())),
    { fetch },
  );
}
