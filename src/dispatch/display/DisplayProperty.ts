import type { CaptureProperty, CaptureSettings } from "../capture/CaptureProperty";
import type { ValueRule } from "./isValueShown";

/** A tracker schema's property as the display of its value reads it. */
export type DisplayProperty = Omit<CaptureProperty, "$capture" | "$display"> & {
  type?: string;
  $template?: string;
  $display?: {
    as?: string;
    /** Style classes of the value's cell. */
    options?: string;
    rule?: ValueRule;
    expression?: string;
    format?: string;
    max?: number | string;
    color?: string;
    show?: string;
  };
  $capture?: CaptureSettings & { precision?: number | string };
};
