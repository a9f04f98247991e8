import { lazyPart } from "../../../ui/kinds/lazyPart";
import type { CaptureKind } from "../CaptureKind";
import BlockCapture from "./BlockCapture";
import HeadingCapture from "./HeadingCapture";
import LineCapture from "./LineCapture";
import NumberCapture from "./NumberCapture";
import QuoteCapture from "./QuoteCapture";
import TextCapture from "./TextCapture";
import ValueHeadingCapture from "./ValueHeadingCapture";

const line: CaptureKind = { Part: LineCapture, samples: [{ title: "Goals" }] };

export const textKinds = {
  text: {
    Part: TextCapture,
    samples: [{ title: "What was on the plate?", value: "Lentil soup with rye bread" }],
  },
  readonly: { Part: TextCapture, samples: [{ title: "Kind", value: "follow-up" }] },
  block: { Part: BlockCapture, samples: [{ title: "Anything on your mind?", $capture: { rows: 3 } }] },
  number: {
    Part: NumberCapture,
    samples: [{ title: "Glasses today", value: "6", $capture: { label: "≈ 0.25 l" } }],
  },
  measure: {
    Part: NumberCapture,
    samples: [{ title: "Pulse afterwards", value: "64", $capture: { base: "bpm" } }],
  },
  help: {
    Part: HeadingCapture,
    samples: [{ title: "Your week", description: "Choose what you can do even on a busy day." }],
  },
  static: { Part: HeadingCapture, samples: [{ title: "A glass before each meal makes half of it." }] },
  title: { Part: ValueHeadingCapture, samples: [{ value: "halfway-there" }] },
  quote: {
    Part: QuoteCapture,
    samples: [{ value: "Progress is hard to see in the mirror and **easy to see** in pictures." }],
  },
  "horizontal-rule": line,
  horizontalRule: line,
  location: {
    Part: lazyPart(() => import("./LocationCapture")),
    samples: [{ title: "Where do you live?", value: "Munich" }],
  },
} satisfies Record<string, CaptureKind>;
