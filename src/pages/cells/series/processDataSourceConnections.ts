import { ChartCompute } from "../../../expressions/charts/ChartCompute";
import type { SeriesLabel } from "../../../expressions/charts/TimeSeriesLabels";
import type { PageValues, SourceResult } from "../../host/PageState";
import type { ChartFold, DataConnection, SeriesFold } from "./DataSeries";

type Data = PageValues["data"];

/** The days of the year, one by one: what a fold shows that doesn't say how time is divided. */
const everyDay = "YYYY-MM-DD";

/** Folds the dispatches of each series into its figures. */
export function processDataSourceConnections<Connection extends DataConnection>(
  connections: readonly Connection[],
  fold: ChartFold,
  data: Data,
): SeriesFold<Connection> {
  const series = connections.map((connection) => {
    const result = data[connection.source];
    return result ? computeFor(result).processConnection({ ...connection }, result.ls, fold) : connection;
  });
  return { series, labels: getLabels(connections, fold, data) };
}

const computations = new WeakMap<SourceResult, ChartCompute>();

/** All cells that show the same answer share one computation. */
function computeFor(result: SourceResult): ChartCompute {
  const compute = computations.get(result) ?? new ChartCompute();
  computations.set(result, compute);
  return compute;
}

/** The buckets from the first day on that any of the sources knows, to where the first of them ends. */
export function getLabels(
  connections: readonly DataConnection[],
  fold: ChartFold,
  data: Data,
): SeriesLabel[] | undefined {
  if (fold.single) return [{ key: "all", label: "all", iso: "" }];
  const results = connections.flatMap(({ source }) => data[source] ?? []);
  const earliest = (edge: "startDate" | "endDate") =>
    results.map(({ e }: SourceResult) => e[edge]).reduce(earlier, undefined);
  return ChartCompute.labels(fold.timeSeries || everyDay, earliest("startDate"), earliest("endDate"), fold);
}

function earlier(one?: string | null, other?: string | null): string | undefined {
  return (!one || (other && other < one) ? other : one) ?? undefined;
}
