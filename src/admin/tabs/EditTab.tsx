import FormFieldList from "../../ui/forms/FormFieldList";
import type { AdminTabProps } from "../frame/AdminTabProps";
import "./tabs.css";

/** The record's fields as a form. */
export default function EditTab({ format, draft }: AdminTabProps) {
  return (
    <div className="record-form">
      <FormFieldList
        form={format}
        data={draft.record}
        onChange={(path, value) => draft.change({ [path]: value })}
        parentId={draft.record.id}
      />
    </div>
  );
}
