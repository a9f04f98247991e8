/** Dispatches that a page asks for. Cells name them by their id. */
export type LayoutDataSource = {
  id: string;
  /** "$context" stands for the page's user, "$date" for the first day of `granularity`. */
  query: string | string[];
  granularity?: string;
};

export type LayoutRow = { cols: object[] };

/** What an org configured a page to be. */
export type LayoutDocument = {
  page?: { title?: string; styles?: Record<string, string>; scope?: unknown; status?: unknown };
  rows?: LayoutRow[];
  pages?: { rows: LayoutRow[]; config?: Record<string, unknown> }[];
  dataSources?: LayoutDataSource[];
};
