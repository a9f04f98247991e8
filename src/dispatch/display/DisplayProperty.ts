import type { PopupOption } from "../../ui/forms/PopupValueDisplay";
import type { ValueRule } from "./isValueShown";

/** A tracker schema's property as the display of its value reads it. */
export type DisplayProperty = {
  title?: string;
  description?: string;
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
  $data?: { source?: readonly PopupOption[] };
  $capture?: { unit?: string; precision?: number | string; singleEntry?: boolean };
};
