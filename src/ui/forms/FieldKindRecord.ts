import type { ComponentType } from "react";
import type { Named } from "../../locales/TextId";
import type { Kind } from "../kinds/Kind";
import type { FieldKind } from "./FieldKind";
import type { FieldConfig, FieldSpec } from "./FieldSpec";
import type { FieldWidgetProps } from "./FieldWidgetProps";

/** A field and what stands in it when it is filled. */
export type FieldSample = Named & Omit<FieldSpec, "path" | "kind" | keyof Named> & { value?: unknown };

export type FieldValueDisplayProps = {
  display?: FieldKind | (string & {});
  value?: unknown;
  opts?: Pick<FieldConfig, "transform" | "format" | "zone"> | null;
  /** What the field offers: a choice is shown by the name that it has there. */
  choices?: unknown;
  /** The field's settings. */
  config?: FieldConfig;
  defaultValue?: unknown;
  /** The record that has the value. */
  record?: unknown;
  field?: string;
  label?: unknown;
};

/** A kind of form field. */
export type FieldKindRecord = Kind<FieldWidgetProps, FieldWidgetProps, FieldSample> & {
  /** What a stored value reads like; by itself it is a text. */
  Display?: ComponentType<FieldValueDisplayProps>;
  /** What the field calls a value that it offers. Another one reads like any value of this kind. */
  nameOf?: (value: unknown, field: FieldValueDisplayProps) => string | undefined;
};

/** For kinds whose default lands in the document without anybody touching the field. */
export function defaultWhileEmpty({ value, defaultValue }: FieldWidgetProps): unknown {
  return value ? undefined : defaultValue;
}
