/*
 * Ties the two kinds of date value to an editor that loads on demand, a display that is imported
 * at once, and sample values.
 */
import { lazyPart } from "../../kinds/lazyPart";
import type { FieldKindRecord } from "../FieldKindRecord";
import { DateDisplay, TimeOffsetDisplay } from "./dateDisplays";

/**
 * Both editors come from one module, so loading either brings the other.
 */
const fields = () => import("./dateFields");

export const dateKinds = {
  date: {
    Part: lazyPart(async () => ({ default: (await fields()).DateField })),
    Display: DateDisplay,
    samples: [{ title: "Date", value: "2026-03-14" }],
  },
  timeOffset: {
    Part: lazyPart(async () => ({ default: (await fields()).TimeOffsetField })),
    Display: TimeOffsetDisplay,
    samples: [{ title: "Time of day", value: 450 }],
  },
} satisfies Record<string, FieldKindRecord>;
