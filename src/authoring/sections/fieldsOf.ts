import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";

/** The fields of a field that has some: of a list, a grouping, or a table, whose columns they are. */
export function nestedFields({ kind, opts, config = {} }: FieldSpec): readonly FieldSpec[] {
  if (kind !== FieldKind.TABLE) return (Array.isArray(opts) ? opts : []).filter((each) => each?.path);
  const columns = config.fields as { field: string; title: string }[];
  return columns.map(({ field, title }) => ({ path: field, title }));
}

/** All fields of a form; those of a grouping are the form's own. */
export const fieldsOf = (form: readonly FieldSpec[]): FieldSpec[] =>
  form.flatMap((field) => (field.kind === FieldKind.GROUPING ? fieldsOf(nestedFields(field)) : [field]));
