/*
 * Describes the kind that books appointments. The dotted names in `shapes` reach into `opts`, so
 * that a fault deep inside can be named by its own path.
 */
import { cellKind } from "../CellKind";

export const bookingKinds = {
  scheduleResource: cellKind({
    load: () => import("./MarkupScheduleResource"),
    shapes: {
      opts: "a record",
      "opts.rule": "a record",
      "opts.dispatch": "a record",
      "opts.dispatch.participants": "a list of records",
    },
    samples: [
      {
        title: "Book a talk",
        opts: {
          dispatch: {
            trackerId: "5457501a-3bd1-2449-945e-a30f1c0ffee0",
            participants: [{ id: "7d0c1f7e-26a5-4d3c-8d55-0c2f5f0a9b11", role: "participant" }],
          },
        },
        display: { span: 6 },
      },
    ],
  }),
};
