import { FieldKind } from "../../ui/forms/FieldKind";

/** A list of entries as a table of texts: the title of each column, and the key that it fills. */
export const table = (...columns: [title: string, field: string][]) => ({
  kind: FieldKind.TABLE,
  config: { fields: columns.map(([title, field]) => ({ title, field })) },
});

/** The same where each entry is a pair of texts. */
export const pairTable = (left: string, right: string) => {
  const { kind, config } = table([left, "0"], [right, "1"]);
  return { kind, config: { ...config, template: ["", ""] } };
};
