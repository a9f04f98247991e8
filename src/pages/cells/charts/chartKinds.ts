import { cellKind } from "../CellKind";

const described = {
  shapes: { connect: "a list of records", chart: "a record", "chart.settings": "a record" },
  needs: ["connect", ["chart.timeSeries", "chart.single"]],
} as const;

export const chartKinds = {
  chart: cellKind({
    load: () => import("./MarkupChart"),
    ...described,
    samples: [
      {
        title: "Minutes of movement",
        display: { span: 6 },
        connect: [
          {
            source: "entries",
            title: "Minutes",
            pick: "values.minutes",
            apply: "sum(ls)",
            filter: "workout",
          },
        ],
        chart: { timeSeries: "YYYY-MM-DD;D MMM;P1D", settings: { "yAxis[0].min": 0 } },
      },
    ],
  }),
  chartSparse: cellKind({
    load: () => import("./MarkupChartSparse"),
    ...described,
    samples: [
      {
        title: "Sleep and movement",
        display: { span: 6 },
        connect: [
          {
            source: "entries",
            title: "Hours of sleep",
            pick: "values.hours",
            apply: "mean(ls)",
            filter: "sleep",
          },
          { source: "entries", title: "Workouts", apply: "size(ls)", filter: "workout" },
        ],
        chart: { timeSeries: "YYYY-MM-DD;D MMM;P1D", takeLast: 14 },
      },
    ],
  }),
};
