import { FieldKind } from "../../ui/forms/FieldKind";
import FormFieldList from "../../ui/forms/FormFieldList";
import type { AdminTabProps } from "../frame/AdminTabProps";
import NewRecordNote from "./NewRecordNote";
import "./tabs.css";

/** The record's fields as a form. */
export default function EditTab({ format, view, draft, isNew, opts }: AdminTabProps) {
  // Addresses are made by the server, and are there to be followed.
  const editable = format.filter(({ kind }) => kind !== FieldKind.URL);
  return (
    <div className="record-form">
      {isNew && <NewRecordNote view={view} security={opts.security} />}
      <FormFieldList
        form={editable}
        data={draft.record}
        isUntouched={!draft.isChanged}
        onChange={(path, value) => draft.change({ [path]: value })}
        parentId={draft.record.id}
      />
    </div>
  );
}
