import type { Dispatch } from "../../../dispatch/record/Dispatch";
import type { ChartConnection, ChartFold, FoldedConnection } from "../../../expressions/charts/chartRecords";
import type { SeriesLabel } from "../../../expressions/charts/TimeSeriesLabels";

/** One series of figures: the dispatches of a data source, and what to make of them. */
export type DataConnection = ChartConnection & {
  /** The id of the page's data source. */
  source: string;
  title?: string;
  /** Stands in for 0 and for what is missing. */
  default?: unknown;
};

/** A series has no results as long as its source has no answer. */
export type FoldedSeries<Connection extends DataConnection = DataConnection> = Connection &
  Partial<FoldedConnection<Dispatch>>;

export type SeriesFold<Connection extends DataConnection = DataConnection> = {
  series: FoldedSeries<Connection>[];
  /** The buckets, in order. Nothing without a time to show. */
  labels?: SeriesLabel[];
};

export type { ChartFold };
