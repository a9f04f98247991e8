import FieldRows from "../../../ui/forms/FieldRows";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import FormFieldList from "../../../ui/forms/FormFieldList";
import { withEntry } from "../entryPath";

type Props = {
  form: readonly FieldSpec[];
  entry: unknown;
  document: object;
  /** Of the entry in the document. */
  path: string;
  parentId: string;
  onChange: (make: (entry: unknown) => unknown, field: string) => void;
};

/** The selected entry's fields. What the form has no field for stays as it is. */
export default function BuilderForm({ form, entry, document, path, parentId, onChange }: Props) {
  return (
    <FieldRows className="builder-form">
      <FormFieldList
        form={form}
        data={entry}
        document={document}
        place={path}
        parentId={parentId}
        className=""
        onChange={(field, value) => onChange((before) => withEntry(before as object, field, value), field)}
      />
    </FieldRows>
  );
}
