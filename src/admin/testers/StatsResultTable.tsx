import { FormattedMessage } from "react-intl";
import type { QueryStatisticsModel } from "../../dispatch/statistics/QueryStatisticsModel";
import LongTable from "../../pages/cells/LongTable";

type Statistics = NonNullable<
  Awaited<ReturnType<QueryStatisticsModel["runQuery"]>>["data"]["queryStatistics"]
>;

/** How often each person used each tracker. */
export default function StatsResultTable({ result }: { result?: Statistics | null }) {
  const results = result?.results ?? [];
  const trackers = new Map(results.map(({ trackerId, trackerName }) => [trackerId, trackerName]));
  const counts = new Map(results.map(({ userId, trackerId, count }) => [`${userId} ${trackerId}`, count]));
  return (
    <div className="stats-result">
      <LongTable
        className="query-table"
        rows={result?.users ?? []}
        head={
          <tr>
            <th scope="col">
              <FormattedMessage id="admin.module.user" defaultMessage="User" />
            </th>
            <th scope="col">
              <FormattedMessage id="table.total" defaultMessage="Total" />
            </th>
            {[...trackers].map(([id, name]) => (
              <th key={id} scope="col" title={name ?? undefined}>
                {name}
              </th>
            ))}
          </tr>
        }
        cells={({ userId, name, count }) => (
          <>
            <th scope="row">{name}</th>
            <td>{count}</td>
            {[...trackers.keys()].map((id) => (
              <td key={id}>{counts.get(`${userId} ${id}`) ?? "---"}</td>
            ))}
          </>
        )}
      />
    </div>
  );
}
