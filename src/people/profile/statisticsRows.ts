export type StatisticsLine = { icon?: string; title?: string; handles?: string[] };

export type StatisticsResult = {
  count?: number | null;
  trackerHandle?: string | null;
  trackerIcon?: string | null;
  trackerName?: string | null;
};

type StatisticsRow = { icon?: string | null; title?: string | null; count: number };

/** One row for each line that the org describes, else one for each tracker. */
export function statisticsRows(
  results: readonly StatisticsResult[],
  lines?: StatisticsLine[],
): StatisticsRow[] {
  if (!lines) {
    return results.map(({ trackerIcon, trackerName, count }) => ({
      icon: trackerIcon,
      title: trackerName,
      count: count ?? 0,
    }));
  }
  const countOf = (handle: string) =>
    results.find(({ trackerHandle }) => trackerHandle === handle)?.count ?? 0;
  return lines.map(({ icon, title, handles = [] }) => ({
    icon,
    title,
    count: handles.reduce((sum, handle) => sum + countOf(handle), 0),
  }));
}
