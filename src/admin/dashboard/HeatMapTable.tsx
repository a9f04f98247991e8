import { type CSSProperties, type ReactNode, useMemo } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import { classNames } from "../../ui/layout/classNames";
import { showNewest } from "../../ui/lists/showNewest";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import { heatOf, heatStyle } from "./heat";
import type { TimeSeriesResult } from "./TimeSeries";
import "./dashboard.css";

export type HeatMapTableProps = {
  /** Missing while it isn't known. */
  data?: TimeSeriesResult;
  /** What people read in place of a value. */
  labels?: Readonly<Record<string, string>>;
  /** Most lines shown. */
  limit?: number;
  /** Of the colour, in degrees. */
  hue?: number;
  className?: string;
  styles?: CSSProperties;
};

/** How much there was of what, period by period: the more, the darker. */
export default function HeatMapTable({ data, ...props }: HeatMapTableProps) {
  if (data) return <HeatMap data={data} {...props} />;
  return (
    <div className={props.className} style={props.styles}>
      <LoadingSpinner sending circle />
    </div>
  );
}

function HeatMap(props: HeatMapTableProps & { data: TimeSeriesResult }) {
  const { data, labels: names = {}, limit = Number.POSITIVE_INFINITY, hue = 220, className, styles } = props;
  const { labels, stream } = data;
  const heat = useMemo(() => heatOf(data), [data]);
  const further = heat.values.length - limit;
  return (
    <div className={classNames("heat-map", className)} style={styles} ref={showNewest}>
      <table>
        <thead>
          <tr>
            <td />
            {titlesOf(labels).map((title, index) => (
              <th key={labels[index]!.key} scope="col" style={{ minWidth: cellWidth(heat.high) }}>
                {title}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {heat.values.slice(0, limit).map((value) => {
            // Kinds of chats are lower-case words. The names of people and trackers have capitals of their own.
            const name = names[value] ?? value.replace(/^./u, (first) => first.toUpperCase());
            return (
              <tr key={value}>
                <th scope="row" title={name}>
                  {name}
                </th>
                {labels.map(({ key }) => {
                  const count = stream.get(key)?.get(value) ?? 0;
                  return (
                    <td key={key} style={heatStyle(count, heat, hue)}>
                      {count}
                    </td>
                  );
                })}
              </tr>
            );
          })}
          {further > 0 && (
            <Note columns={labels.length + 1}>
              <FormattedMessage
                id="heatMap.more"
                defaultMessage="There are {count} more rows"
                values={{ count: further }}
              />
            </Note>
          )}
          {heat.values.length === 0 && (
            <Note columns={labels.length + 1}>
              <FormattedMessage id="heatMap.noData" defaultMessage="No data" />
            </Note>
          )}
        </tbody>
      </table>
    </div>
  );
}

/** Room for a year, and for the largest number. Only the long name of a month takes more. */
const cellWidth = (high: number) => `max(28px, ${String(high).length}ch + 8px)`;

const Note = ({ columns, children }: { columns: number; children: ReactNode }) => (
  <tr>
    <td className="heat-map-note" colSpan={columns}>
      <span>{children}</span>
    </td>
  </tr>
);

/** The first period of a month has the month's name, that of January the year's; the others have their day. */
function titlesOf(labels: TimeSeriesResult["labels"]): string[] {
  const months = labels.map(({ iso }) => {
    const date = dayjs(iso);
    return date.format(date.month() === 0 ? "YYYY" : "MMM");
  });
  return months.map((month, index) =>
    month === months[index - 1] ? dayjs(labels[index]!.iso).format("D") : month,
  );
}
