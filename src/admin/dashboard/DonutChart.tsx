import { PieChart } from "@mui/x-charts/PieChart";
import { formatNumber } from "../../core/support/numbers/numbers";
import type { Counters } from "../frame/AdminViewOptions";
import "./dashboard.css";

type DonutLabel = readonly [count: string, title: string, color: string];

type DonutChartProps = {
  data: Counters;
  labels: readonly DonutLabel[];
  /** Stands in the ring. */
  title: string;
  /** Height and width of the ring. */
  size: number;
};

/** The ring of an org without people. */
const emptyRing = [{ value: 1, color: "var(--hairline)" }];

/** Counts as parts of a ring. Each stands in its part and beside its name, so nobody has to tell the colours apart. */
export default function DonutChart({ data, labels, title, size }: DonutChartProps) {
  const slices = labels.map(([key, label, color]) => ({ label, color, value: Number(data[key] || 0) }));
  const isEmpty = slices.every(({ value }) => value === 0);
  return (
    <figure className="donut">
      <div className="donut-ring" aria-hidden>
        <PieChart
          width={size}
          height={size}
          margin={4}
          hideLegend
          disableKeyboardNavigation
          skipAnimation={isEmpty}
          series={[
            {
              data: isEmpty ? emptyRing : slices,
              innerRadius: size / 2 - 38,
              arcLabel: isEmpty ? undefined : ({ value }) => formatNumber(value, "0,0"),
              arcLabelMinAngle: 18,
              paddingAngle: 1,
            },
          ]}
          slotProps={{ tooltip: { trigger: isEmpty ? "none" : "item" } }}
        />
        <span>{title}</span>
      </div>
      <figcaption>
        <span className="visually-hidden">{title}</span>
        <dl>
          {slices.map(({ label, color, value }) => (
            <div key={label}>
              <dt style={{ borderColor: color }}>{label}</dt>
              <dd>{formatNumber(value, "0,0")}</dd>
            </div>
          ))}
        </dl>
      </figcaption>
    </figure>
  );
}
