import type { PopupOption } from "../../ui/forms/PopupValueDisplay";
import type { CaptureRule } from "./captureState";

/** What a schema says about entering a value. Each kind reads the few settings that concern it. */
export type CaptureSettings = {
  as?: string;
  rule?: CaptureRule;
  rows?: number;
  /** Stands before a number. */
  label?: string;
  /** Unit of a measure. */
  base?: string;
  placeholder?: string;
  addCustom?: string;
  auto?: readonly { rule?: string; value?: unknown }[];
  readonly?: unknown;
  input?: string;
  marks?: unknown;
  markFormat?: string;
  markLabel?: "auto" | "on" | "off" | "";
  default?: unknown;
  icons?: readonly string[];
  list?: Record<string, { icon?: string; color?: string; title?: string }>;
  orient?: string;
  trigger?: string;
  attachmentCount?: number;
  wiki?: string;
  /** Shows what the photo should look like. */
  helperImage?: { url?: string };
  searchOptions?: object;
  unit?: string;
  singleEntry?: boolean;
  match?: string;
  field?: string;
  schema?: { attribute?: CaptureProperty; value?: CaptureProperty };
  format?: string;
  autoStart?: unknown;
  confirm?: unknown;
};

/** A tracker schema's property as the capture controls read it. People write schemas, so anything can be missing. */
export type CaptureProperty = {
  /** The property's own key. */
  $api?: string;
  title?: string;
  description?: string;
  default?: unknown;
  enum?: readonly unknown[];
  minimum?: number;
  maximum?: number;
  multipleOf?: number;
  /** Where the user's data document holds a first value. */
  $ref?: string;
  /** A second path that gets every value too. */
  $alias?: string;
  $suggested?: unknown;
  $data?: { source?: readonly unknown[] };
  $capture?: CaptureSettings;
  $display?: { as?: string };
};

export type PopupProperty = CaptureProperty & { $data?: { source?: readonly PopupOption[] } };

export function titleOf({ title, $api }: CaptureProperty): string {
  return title || $api || "";
}

/** Switches of a schema come as true or as "true". */
export function isOn(setting: unknown, fallback: boolean): boolean {
  return String(setting ?? fallback) === "true";
}
