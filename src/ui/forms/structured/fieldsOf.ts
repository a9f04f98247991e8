import { getPath } from "../../../core/support/documents/paths";
import { FieldKind } from "../FieldKind";
import type { FieldSpec } from "../FieldSpec";
import { asText } from "../text/asText";
import type { KindChoice } from "./entryKinds";

type Form = readonly FieldSpec[];

/** A column holds texts, or what its kind says as for a field: "pluck" names, "dropdown" choices, "color" colours. */
export type TableColumn = Pick<FieldSpec, "kind" | "opts"> & { title: string; field: string };

export const kindOf = (entry: unknown, { path, olderPath }: KindChoice): string =>
  asText(getPath(entry, path) || (olderPath && getPath(entry, olderPath)));

/**
 * The fields of a field that has some: of a list, a grouping, the choice of an entry's kind, or a table, whose columns
 * they are. An entry has the fields of its own kind; without one, they are those of all kinds.
 */
export function nestedFields({ kind, opts, config = {}, ...name }: FieldSpec, entry?: unknown): Form {
  switch (kind) {
    case FieldKind.TABLE: {
      const columns = config.fields as TableColumn[];
      return columns.map(({ field, ...column }) => ({ path: field, ...column }));
    }
    case FieldKind.KIND: {
      const choice = opts as KindChoice;
      const forms = Object.entries(choice.kinds)
        .filter(([each]) => entry === undefined || each === kindOf(entry, choice))
        .map(([, { form }]) => form);
      return [{ ...name, path: choice.path }, ...new Set(forms.flat())];
    }
    default:
      return (Array.isArray(opts) ? opts : []).filter((each) => each?.path);
  }
}

/** All fields of a form; those of a grouping and of an entry's kind are the form's own. */
export const fieldsOf = (form: Form, entry?: unknown): FieldSpec[] =>
  form.flatMap((field) =>
    field.kind === FieldKind.GROUPING || field.kind === FieldKind.KIND
      ? fieldsOf(nestedFields(field, entry), entry)
      : [field],
  );
