import { cellKind } from "../CellKind";

const shapes = {
  connect: "a record",
  filter: "a record",
  "filter.trackers": "a list",
  completions: "a record",
  "completions.trackers": "a list",
  schedule: "a list of records",
} as const;

const day = {
  connect: { source: "entries" },
  filter: { tracker: "plan" },
  completions: { tracker: "workout" },
  schedule: [
    { attribute: "Running", title: "Run", color: "green", icon: "far fa-running" },
    { attribute: "Yoga", title: "Yoga", color: "blue", icon: "far fa-leaf" },
  ],
  display: { span: 6 },
};

/** Cells that set what a member planned for a day against what they did. */
export const scheduleKinds = {
  schedule: cellKind({
    load: () => import("./MarkupSchedule"),
    shapes: { ...shapes, fixed: "a list of records", action: "a record", addSchedule: "a record" },
    // Without these two, whatever members write there stays a day without a plan, and nothing is ticked off.
    needs: ({ schedule }) => [
      ["schedule", "fixed"],
      "connect.source",
      ...(schedule
        ? [
            ["filter.tracker", "filter"],
            ["completions.tracker", "completions"],
          ]
        : []),
    ],
    showsRest: true,
    samples: [
      { ...day, title: "My day", fixed: [{ title: "Weigh in", icon: "far fa-weight", tracker: "weight" }] },
    ],
  }),
  scheduleView: cellKind({
    load: () => import("./MarkupScheduleView"),
    shapes,
    needs: ["schedule", "connect.source"],
    showsRest: true,
    samples: [{ ...day, title: "The day" }],
  }),
};
