/** A form of 200 fields, and a list of 50 entries with 4 fields each, over one document. */
import { useState } from "react";
import { createRoot } from "react-dom/client";
import { IntlProvider } from "react-intl";
import { setPath } from "../../src/core/support/documents/paths";
import { PlatformTarget } from "../../src/core/support/platform/nativeShell";
import { Platform } from "../../src/core/support/platform/Platform";
import { FieldKind } from "../../src/ui/forms/FieldKind";
import type { FieldSpec } from "../../src/ui/forms/FieldSpec";
import FormFieldList from "../../src/ui/forms/FormFieldList";

/**
 * Field n gets the kind at n % 8, so Field 16, where the bench types, is a plain FIELD.
 */
const kinds = [
  FieldKind.FIELD,
  FieldKind.NUMERIC,
  FieldKind.DROPDOWN,
  FieldKind.LANGUAGES,
  FieldKind.BLOCK,
  FieldKind.CHECKBOX,
  FieldKind.DATE,
  FieldKind.TIMEZONE,
];

/**
 * Every fourth field from Field 1 on has a condition on fields[0], which makes 50 that depend on
 * the first. Field 16 is not among them.
 */
const fields: FieldSpec[] = Array.from({ length: 200 }, (_, index) => ({
  path: `fields[${index}]`,
  title: `Field ${index}`,
  kind: kinds[index % kinds.length],
  opts: ["easy", "hard"],
  conditional: index % 4 === 1 ? { left: "fields[0]", right: "hidden", op: "not" } : undefined,
}));

/**
 * The entries' paths are relative to an entry. Name comes first and has no kind of its own.
 */
const list: FieldSpec = {
  path: "entries",
  title: "Entries",
  kind: FieldKind.FIELD_LIST,
  opts: [
    { path: "name", title: "Name" },
    { path: "days", title: "Days", kind: FieldKind.NUMERIC },
    { path: "language", title: "Language", kind: FieldKind.LANGUAGES },
    { path: "text", title: "Text", kind: FieldKind.BLOCK },
  ],
};

/**
 * Entries begin with their days alone, so their other fields start without a value.
 */
const start = { fields: [], entries: Array.from({ length: 50 }, (_, index) => ({ days: index })) };

function Form({ form }: { form: FieldSpec[] }) {
  // The whole document is one state, so each keystroke renders the form from its root. The updater
  // form builds on the latest document, even if several changes come before the next render.
  const [document, setDocument] = useState<object>(start);
  return (
    <FormFieldList
      form={form}
      data={document}
      onChange={(path, value) => setDocument((before) => setPath(before, path, value))}
    />
  );
}

Platform.initialize(PlatformTarget.Web);
// The hash is read once, at this render. A later change of it would not switch the form.
createRoot(document.getElementById("root")!).render(
  <IntlProvider locale="en">
    <Form form={location.hash === "#list" ? [list] : fields} />
  </IntlProvider>,
);
