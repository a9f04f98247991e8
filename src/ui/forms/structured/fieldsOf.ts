import { getPath } from "../../../core/support/paths";
import { FieldKind } from "../FieldKind";
import type { FieldSpec } from "../FieldSpec";
import type { KindChoice } from "./entryKinds";

type Form = readonly FieldSpec[];

/** A column holds texts, or what its kind says as for a field: "pluck" names, "dropdown" choices, "color" colours. */
export type TableColumn = Pick<FieldSpec, "kind" | "opts"> & { title: string; field: string };

/** The fields of a field that has some: of a list, a grouping, or a table, whose columns they are. */
export function nestedFields({ kind, opts, config = {} }: FieldSpec): Form {
  if (kind !== FieldKind.TABLE) return (Array.isArray(opts) ? opts : []).filter((each) => each?.path);
  const columns = config.fields as TableColumn[];
  return columns.map(({ field, ...column }) => ({ path: field, ...column }));
}

/**
 * All fields of a form; those of a grouping are the form's own. Of an entry that is one of several kinds it has the
 * fields of that kind, without an entry those of all.
 */
export const fieldsOf = (form: Form, entry?: unknown): FieldSpec[] =>
  form.flatMap((field) => {
    if (field.kind === FieldKind.GROUPING) return fieldsOf(nestedFields(field), entry);
    if (field.kind !== FieldKind.KIND) return [field];
    const { path, kinds } = field.opts as KindChoice;
    const forms = Object.entries(kinds)
      .filter(([kind]) => entry === undefined || kind === (getPath(entry, path) ?? ""))
      .map(([, { form }]) => fieldsOf(form, entry));
    return [{ path, title: field.title }, ...new Set(forms.flat())];
  });
