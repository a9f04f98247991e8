import type { Kind } from "../../ui/kinds/Kind";
import type { CaptureControlProps } from "./CaptureControlProps";
import type { CaptureProperty } from "./CaptureProperty";

/** A way of entering a tracker value. */
export type CaptureKind = Kind<
  CaptureControlProps,
  CaptureProperty,
  CaptureProperty & { value?: unknown }
> & {
  /**
   * The value that the field shows for a default, which admins write as a text. Nothing where it shows none: nobody would
   * see what is stored.
   */
  read?: (given: unknown, property: CaptureProperty) => unknown;
};
