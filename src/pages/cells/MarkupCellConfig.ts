import type { CSSProperties } from "react";

type Span = number | string;

/** What org documents write for one cell. Besides these keys each kind has its own. */
export type MarkupCellConfig = {
  /** The kind; `display.kind` where it is absent. */
  tile?: string;
  title?: string;
  /** Decides once whether the person sees the cell. */
  condition?: string;
  display?: {
    kind?: string;
    /** How many of twelve columns the cell takes, on all devices or on one. */
    span?: Span;
    mSpan?: Span;
    tSpan?: Span;
    dSpan?: Span;
    /** The content runs to the edges of the page. */
    edge?: boolean;
    [setting: string]: unknown;
  };
  options?: {
    rootClasses?: string;
    /** Styles of the title, which is no heading then. */
    title?: CSSProperties;
    /** A button beside the title that does what `entry` says. */
    links?: { icon?: string; variant?: string; entry?: object };
    [setting: string]: unknown;
  };
  [setting: string]: unknown;
};
