import type { CaptureKind } from "./CaptureKind";
import { choiceKinds } from "./choice/choiceKinds";
import { mediaKinds } from "./media/mediaKinds";
import { scaleKinds } from "./scale/scaleKinds";
import { textKinds } from "./text/textKinds";
import { timeKinds } from "./time/timeKinds";

const kinds = {
  ...textKinds,
  ...choiceKinds,
  ...scaleKinds,
  ...mediaKinds,
  ...timeKinds,
};

export type CaptureName = keyof typeof kinds;

/** The ways of entering a tracker value, as schemas name them in "$capture.as". */
export const captureKinds: Readonly<Record<string, CaptureKind>> = kinds;

/** Nothing for a kind that this client doesn't know. */
export function captureKindOf(name: string): CaptureKind | undefined {
  return Object.hasOwn(captureKinds, name) ? captureKinds[name] : undefined;
}
