import type { Kind } from "../kinds/Kind";
import type { FieldSpec } from "./FieldSpec";
import type { FieldWidgetProps } from "./FieldWidgetProps";

/** A field and what stands in it when it is filled. */
export type FieldSample = Omit<FieldSpec, "path" | "kind"> & { value?: unknown };

/** A kind of form field. */
export type FieldKindRecord = Kind<FieldWidgetProps, FieldWidgetProps, FieldSample>;

/** For kinds whose default lands in the document without anybody touching the field. */
export function defaultWhileEmpty({ value, defaultValue }: FieldWidgetProps): unknown {
  return value ? undefined : defaultValue;
}
