/*
 * Describes the table cell for `cellKind`: how to load it, what its settings look like, and two
 * samples. The first sums minutes by person and week, where 450 minutes meet both colour rules and
 * take the later one; the second counts entries by country.
 */
import { cellKind } from "../CellKind";

export const tableKinds = {
  table: cellKind({
    // A function, so that the component's code is fetched when this is called and not with this
    // module.
    load: () => import("./MarkupTable"),
    shapes: { connect: "a list of records", table: "a record" },
    needs: ["connect", ["table.timeSeries", "table.single"]],
    showsRest: ["title", "table.title"],
    samples: [
      {
        title: "Minutes a week",
        display: { span: 6 },
        connect: [
          {
            source: "entries",
            title: "Movement",
            pick: "values.minutes",
            apply: "sum(ls)",
            format: "0,0",
            hTotal: ["sum(ls)", "Sum", "0,0"],
            vTotal: ["sum(ls)", "Everybody"],
          },
        ],
        table: {
          timeSeries: "GGGG-WW;week;P1W;isoWeek",
          groupBy: "$user",
          conditionalBackground: { "#d8efe9": "n > 300", "#2a9d8f, white": "n > 400" },
        },
      },
      {
        title: "Where our members live",
        display: { span: 6 },
        connect: [
          { source: "entries", title: "Entries", apply: "size(ls)", format: "0,0", vTotal: ["sum(ls)"] },
        ],
        table: { single: true, groupBy: "$country", groupByTransform: "system:countryIso" },
      },
    ],
  }),
};
