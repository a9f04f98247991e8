import { useMemo } from "react";
import { usePage } from "../../host/usePage";
import type { ChartFold, DataConnection, SeriesFold } from "./DataSeries";
import { processDataSourceConnections } from "./processDataSourceConnections";

/** The figures of a cell. They are worked out again only when one of its own data sources has answered. */
export function useDataSeries<Connection extends DataConnection>(
  connect: readonly Connection[] | undefined,
  fold: ChartFold | undefined,
): SeriesFold<Connection> | undefined {
  const data = usePage((page) =>
    Object.fromEntries((connect ?? []).map(({ source }) => [source, page.data[source]])),
  );
  return useMemo(
    () => (connect && fold ? processDataSourceConnections(connect, fold, data) : undefined),
    [connect, fold, data],
  );
}
