import { dayjs, machineFormat } from "../../../core/support/dates/dates";
import { cellKind } from "../CellKind";

const workouts = { source: "entries", filter: "workout", apply: "size(ls)" };

/** Cells that show single figures. */
export const figureKinds = {
  dashboard: cellKind({
    load: () => import("./MarkupDashboard"),
    shapes: { connect: "a list of records", dashboard: "a record" },
    // Without a fold, its cards show their defaults.
    needs: ["connect", ["dashboard.timeSeries", "dashboard"]],
    samples: [
      {
        connect: [
          {
            ...workouts,
            title: "Move",
            state: "result > 1000",
            options: {
              background: "#2a9d8f",
              instruction: "Twenty minutes are enough.",
              zero: "Nothing yet",
              singular: "Once today",
              plural: "times today",
              dispatch: { tracker: "workout" },
            },
          },
          {
            ...workouts,
            title: "Sleep",
            state: "result > 1000",
            options: { image: "dusk.svg", instruction: "How was your night?", zero: "Not told yet" },
          },
          {
            ...workouts,
            title: "Drink",
            state: "result >= 0",
            options: { background: "#33658a", complete: "Well done!", plural: "glasses" },
          },
        ],
        dashboard: { timeSeries: "YYYY-MM-DD;day;P1D", takeLast: 1 },
      },
    ],
  }),
  progress: cellKind({
    load: () => import("./MarkupProgress"),
    shapes: { progress: "a record", "progress.match": "a record" },
    needs: ["progress.start", "progress.length", "progress.min", "progress.max", "progress.background"],
    samples: [
      {
        display: { span: 6 },
        progress: {
          start: machineFormat(dayjs().subtract(30, "day")),
          length: 84,
          min: -14,
          max: 7,
          background: "#22544d",
          color: "white",
          image: "hills.svg",
          title: "Lighter in twelve weeks",
          match: { pre: "$day days to go", active: "One step at a time", post: "You made it!" },
        },
      },
      {
        display: { span: 6 },
        progress: {
          start: machineFormat(dayjs().subtract(9, "day")),
          length: 28,
          min: -14,
          max: 7,
          background: "#efe9f3",
          title: "Four calm weeks",
          match: { active: "Ten minutes a day against the noise" },
          scope: "week",
        },
      },
    ],
  }),
  simpleTable: cellKind({
    load: () => import("./MarkupSimpleTable"),
    shapes: { data: "a record", "data.rows": "a list" },
    needs: ["data.rows"],
    showsRest: true,
    samples: [
      {
        title: "Opening hours",
        display: { span: 6 },
        data: {
          rows: [
            ["Monday to Friday", "7:00 – 20:00"],
            ["Saturday", "9:00 – 14:00"],
            ["Sunday", "closed"],
          ],
        },
      },
    ],
  }),
};
