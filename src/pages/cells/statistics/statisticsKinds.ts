import { cellKind } from "../CellKind";

export const statisticsKinds = {
  statistics: cellKind({
    load: () => import("./MarkupStatistics"),
    shapes: { query: "a text", stats: "a list of records" },
    needs: ["query"],
    showsRest: true,
    samples: [
      {
        title: "Who needs a word?",
        display: { span: 6 },
        query: "all users, all trackers all from -14 to +0 days",
        stats: [
          {
            title: "Movement",
            icon: "far fa-running",
            handles: ["workout"],
            formatBackground: [
              { range: "days > 3", color: "#fdf0d5" },
              { range: "days > 7 or days == -1", color: "#f7d9d3" },
            ],
          },
          {
            title: "Sleep",
            icon: "far fa-moon",
            handles: ["sleep"],
            conditionalBackground: { "#d8efe9": "count > 2" },
          },
        ],
      },
    ],
  }),
};
