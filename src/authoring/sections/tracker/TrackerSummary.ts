import type { BuilderSummary } from "../BuilderSection";

export const TrackerSummary: readonly BuilderSummary[] = [
  {
    show: "rows",
    data: [
      { path: "$options.body", title: "admin.module.$options.showBody" },
      { path: "$options.showTitle", title: "admin.module.$options.showTitle" },
      { path: "$options.fetchData", title: "admin.module.$options.fetchData" },
      { path: "$options.trackers", title: "admin.module.$options.trackers" },
      { path: "$options.swimlanes", title: "admin.module.$options.swimlanes" },
    ],
  },
  {
    show: "table",
    rows: "properties",
    empty: "Questions for members are added under “Metrics”.",
    data: [
      { path: "title", title: "admin.form.$capture.rule.left" },
      { path: ":key", title: "admin.module.attribute" },
      {
        path: ["$capture.as", "$display.as"],
        title: "admin.module.widgets",
        default: ["text", "text"],
      },
      {
        path: ["$capture.rule.setting", "$display.rule.setting"],
        title: "admin.module.$display.rule.setting",
        default: ["always", "always"],
      },
    ],
  },
];
