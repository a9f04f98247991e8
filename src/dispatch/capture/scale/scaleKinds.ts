import { isMissing } from "../../../core/support/documents/isMissing";
import { storedNumber } from "../../../core/support/numbers/numbers";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import type { CaptureKind } from "../CaptureKind";
import type { CaptureProperty } from "../CaptureProperty";
import { scaleOf } from "./scale";

const faces = ["far fa-frown", "far fa-frown-open", "far fa-meh", "far fa-smile", "far fa-grin-beam"];

/** Admins may write a default with a comma. */
const amountOf = (given: unknown) => storedNumber(String(given)) || 0;

/** Where the slider stands at first: at the first number that is given, as far as its scale reaches. */
function startOn(property: CaptureProperty, ...numbers: unknown[]): number {
  const { min, max } = scaleOf(property);
  const wished = amountOf(numbers.find((number) => !isMissing(number)) ?? min);
  // Nobody ever sees its slider.
  if (property.$capture?.rule?.setting === "never") return wished;
  return Math.max(min, Math.min(max, wished));
}

export const scaleKinds = {
  range: {
    Part: lazyPart(() => import("./RangeCapture")),
    start: (property) => startOn(property, property.default),
    samples: [
      { title: "Effort", default: 5, enum: ["easy", "all out"] },
      { title: "Energy in percent", value: 35, maximum: 100, multipleOf: 5 },
    ],
  },
  rating: {
    Part: lazyPart(() => import("./RatingCapture")),
    start: (property) => startOn(property, property.$capture?.default, property.default),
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
  stars: {
    Part: lazyPart(() => import("./StarsCapture")),
    read: (given, { maximum = 5 }) => Math.max(0, Math.min(Number(maximum), amountOf(given))) || undefined,
    samples: [{ title: "Taste", default: 4 }],
  },
  convert: {
    Part: lazyPart(() => import("./ConvertCapture")),
    read: (given) => amountOf(given) || undefined,
    samples: [
      { title: "Height", value: 172, $capture: { unit: "length" } },
      { title: "Weight", value: 70.5, $capture: { unit: "mass" } },
    ],
  },
} satisfies Record<string, CaptureKind>;
