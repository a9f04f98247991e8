import { cellKind } from "../CellKind";

/** Cells that show figures. */
export const figureKinds = {
  simpleTable: cellKind({
    load: () => import("./MarkupSimpleTable"),
    shapes: { data: "a record" },
    samples: [
      {
        title: "Opening hours",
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
