import type { MarkupCellConfig } from "./cells/MarkupCellConfig";

/** Dispatches that a page asks for. Cells name them by their id. */
export type LayoutDataSource = {
  id: string;
  /** "$context" stands for the page's user, "$date" for the first day of `granularity`. */
  query: string | string[];
  /** A unit of time; "day" unless given. */
  granularity?: string;
};

export type LayoutRow = { cols?: MarkupCellConfig[] };

/** Conditions over the page's shared values, all of which have to hold. */
type PageRules = { rule?: string }[];

export type WizardPage = {
  rows?: LayoutRow[];
  config?: { nextRules?: PageRules; prevRules?: PageRules; showPage?: PageRules };
};

/** Numbers count pixels. */
export type PageStyles = Record<string, string | number>;

/** What an org configured a page to be. */
export type LayoutDocument = {
  page?: {
    title?: string;
    /** Of every cell's frame, and of the scrolling box. */
    styles?: PageStyles;
    /** Whatever the page's actions need to know. */
    scope?: unknown;
    status?: unknown;
  };
  rows?: LayoutRow[];
  /** Makes the page a wizard; `rows` don't count then. */
  pages?: WizardPage[];
  dataSources?: LayoutDataSource[];
};

/** All cells, of a wizard those of all its pages. */
export const cellsOf = ({ rows = [], pages = [] }: LayoutDocument): MarkupCellConfig[] =>
  [...rows, ...pages.flatMap((page) => page.rows ?? [])].flatMap(({ cols }) => cols ?? []);
