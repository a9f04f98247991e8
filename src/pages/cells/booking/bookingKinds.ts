import { cellKind } from "../CellKind";

export const bookingKinds = {
  scheduleResource: cellKind({
    load: () => import("./MarkupScheduleResource"),
    shapes: { opts: "a record", "opts.rule": "a record", "opts.dispatch": "a record" },
    samples: [{ title: "Book a talk", display: { span: 6 } }],
  }),
};
