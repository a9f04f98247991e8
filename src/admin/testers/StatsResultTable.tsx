import { FormattedMessage } from "react-intl";
import type { QueryStatisticsModel } from "../../dispatch/statistics/QueryStatisticsModel";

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
      <table className="query-table">
        <thead>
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
        </thead>
        <tbody>
          {result?.users?.map(({ userId, name, count }) => (
            <tr key={userId}>
              <th scope="row">{name}</th>
              <td>{count}</td>
              {[...trackers.keys()].map((id) => (
                <td key={id}>{counts.get(`${userId} ${id}`) ?? "---"}</td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}
