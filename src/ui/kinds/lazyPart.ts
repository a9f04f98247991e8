import type { ComponentType } from "react";
import { fetchable } from "../loading/fetchable";
import { retriable } from "../loading/retriable";
import type { KindPart } from "./Kind";

/** A part that loads on first use, or ahead of it, and again when that failed. */
export const lazyPart = <Props extends object>(load: () => Promise<{ default: ComponentType<Props> }>) =>
  fetchable(retriable(load)) as unknown as KindPart<Props>;
