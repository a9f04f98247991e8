import { isMissing } from "../../../core/support/documents/isMissing";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import type { CaptureKind } from "../CaptureKind";

const faces = ["far fa-frown", "far fa-frown-open", "far fa-meh", "far fa-smile", "far fa-grin-beam"];

const firstGiven = (...numbers: unknown[]) => numbers.find((number) => !isMissing(number)) ?? 0;

export const scaleKinds = {
  range: {
    Part: lazyPart(() => import("./RangeCapture")),
    start: (property) => firstGiven(property.default, property.minimum),
    samples: [
      { title: "Effort", default: 5, enum: ["easy", "all out"] },
      { title: "Energy in percent", value: 35, maximum: 100, multipleOf: 5 },
    ],
  },
  rating: {
    Part: lazyPart(() => import("./RatingCapture")),
    start: (property) => firstGiven(property.$capture?.default, property.default, property.minimum),
    samples: [
      {
        title: "How do you feel?",
        minimum: 1,
        maximum: 5,
        enum: ["rough", "meh", "okay", "good", "great"],
        $capture: { default: 3, icons: faces },
      },
      { title: "Back pain", enum: ["none", "strong"], value: 2, $capture: {} },
      { title: "Appetite", maximum: 8, $capture: { icons: [faces[0]!, faces[2]!, faces[4]!] } },
    ],
  },
  stars: { Part: lazyPart(() => import("./StarsCapture")), samples: [{ title: "Taste", default: 4 }] },
  convert: {
    Part: lazyPart(() => import("./ConvertCapture")),
    samples: [
      { title: "Height", value: 172, $capture: { unit: "length" } },
      { title: "Weight", value: 70.5, $capture: { unit: "mass" } },
    ],
  },
} satisfies Record<string, CaptureKind>;
