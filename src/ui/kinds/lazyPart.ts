import { type ComponentType, lazy } from "react";
import { retriable } from "../components/retriable";

/** A part that loads on first use, and again when that failed. */
export function lazyPart<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
): ComponentType<Props> {
  return lazy(retriable(load)) as unknown as ComponentType<Props>;
}
