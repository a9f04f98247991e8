import type { Names } from "../../ui/forms/choice/pluck";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { TableColumn } from "../../ui/forms/structured/fieldsOf";

/** A column's title, the key that it fills, and where the names stand if it holds names. */
type Column = [title: string, field: string, names?: Names];

/** A list of entries as a table of texts. */
export const table = (...columns: Column[]) => ({
  kind: FieldKind.TABLE,
  config: {
    fields: columns.map(
      ([title, field, opts]): TableColumn =>
        opts ? { title, field, kind: FieldKind.PLUCK, opts } : { title, field },
    ),
  },
});

/** The same where each entry is a pair of texts. */
export const pairTable = (left: string, right: string) => {
  const { kind, config } = table([left, "0"], [right, "1"]);
  return { kind, config: { ...config, template: ["", ""] } };
};
