import type { Kind } from "../../ui/kinds/Kind";
import type { CaptureControlProps } from "./CaptureControlProps";
import type { CaptureProperty } from "./CaptureProperty";

/** A way of entering a tracker value. */
export type CaptureKind = Kind<CaptureControlProps, CaptureProperty, CaptureProperty & { value?: unknown }>;
