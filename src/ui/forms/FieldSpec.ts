import type { Named } from "../../locales/TextId";
import type { FieldConditional } from "./FieldConditional";
import type { FieldKind } from "./FieldKind";

/** Settings of a field. Each widget reads the few that concern it. */
export type FieldConfig = {
  className?: string;
  /** False keeps choices in their given order. */
  sort?: boolean;
  /** A display transform for the labels of choices. */
  transform?: string;
  rows?: number;
  maxRows?: number;
  format?: string;
  /** Where the record says by which time zone its date is read. */
  zone?: string;
  openTo?: "day" | "month" | "year";
  /** Where the calendar of an empty date opens, "YYYY-MM-DD". */
  opensAt?: string;
  /** Of a date: no longer ago than people live, and not to come. */
  isBirthday?: boolean;
  help?: string;
  /** Of a choice without which nothing works: says so until it is made. */
  needed?: string;
  height?: number;
  mode?: "single" | "multi";
  /** The member of a chosen record that is stored. */
  property?: string;
  allowClear?: boolean;
  /** Of a number: whole, and not below 0. */
  isCount?: boolean;
  /** Of a number: whole. */
  isWhole?: boolean;
  /** Of a text: one of the conditions that members' screens decide. */
  isCondition?: boolean;
  /** Covered until somebody asks to see it. */
  isSecret?: boolean;
  query?: string;
  admin?: boolean;
  [setting: string]: unknown;
};

/** One field of a form, described as stored documents describe it. */
export type FieldSpec = Named & {
  /** Where the value lies in the document, such as "form.opts.enum" or "rows[0].name". */
  path: string;
  /** Kinds come from stored documents, so an unknown one can occur. */
  kind?: FieldKind | (string & {});
  opts?: unknown;
  default?: unknown;
  config?: FieldConfig;
  conditional?: FieldConditional;
};
