/** What the computation reads of a dispatch. */
export type ChartDispatch = {
  /** The dispatch's day, "YYYY-MM-DD". */
  when?: string | null;
  values?: object | null;
  userId?: string | null;
  displayName?: string | null;
  trackerId?: string | null;
  trackerHandle?: string | null;
  trackerName?: string | null;
  userLocationCountry?: string | null;
  userLocationCity?: string | null;
  userLocationRegion?: string | null;
};

/** One series of a chart: which number to take from each dispatch, and what to make of a bucket's numbers. */
export type ChartConnection = {
  /** A value like "values.score", a constant, or an expression over `values`; absent, each dispatch counts 1. */
  pick?: string | number | null;
  /** An expression over `ls`, the picked numbers of one bucket. */
  apply: string;
  /** An expression over `result`, the bucket's result. */
  state?: string | null;
  precision?: number | null;
  /** Tracker whose dispatches take part in a time series. */
  filter?: string | null;
};

/** How the dispatches of a chart fall into buckets and groups. */
export type ChartFold = {
  timeSeries?: string | null;
  single?: boolean | null;
  /** One dimension, or two separated by a comma. */
  groupBy?: string | null;
  takeLast?: number;
  takeFirst?: number;
};

export type FoldResult<Dispatch> = {
  values: Record<string, unknown>;
  dispatches: Record<string, Dispatch[]>;
  states?: Record<string, unknown>;
  /** The results of the second dimension's groups. */
  combined?: Record<string, FoldResult<Dispatch>>;
};

export type FoldedConnection<Dispatch> = {
  dataAll: FoldResult<Dispatch>;
  dataGrouped: Record<string, FoldResult<Dispatch>>;
  /** Display names by user id, when grouped by "$user". */
  names: Record<string, string>;
};
