import { FieldKind } from "../../ui/forms/FieldKind";
import FormFieldList from "../../ui/forms/FormFieldList";
import { SelectOptions } from "../../ui/forms/SelectOptions";
import type { AdminTabProps } from "../frame/AdminTabProps";
import NewRecordNote from "./NewRecordNote";
import "./tabs.css";

/** The record's fields as a form. */
export default function EditTab({ format, view, draft, isNew, opts }: AdminTabProps) {
  // Addresses are made by the server, and are there to be followed.
  const editable = format.filter(({ kind }) => kind !== FieldKind.URL);
  const change = (path: string, value: unknown) => {
    const field = editable.find((one) => one.path === path);
    const offersNone = SelectOptions.getOptionsList(field ?? {}).some((choice) => choice.value === "");
    // Some servers take `null` for "not given", and keep what was chosen before.
    draft.change({ [path]: value ?? (offersNone ? "" : value) });
  };
  return (
    <div className="record-form">
      {isNew && <NewRecordNote view={view} security={opts.security} />}
      <FormFieldList
        form={editable}
        data={draft.record}
        isUntouched={!draft.isChanged}
        onChange={change}
        parentId={draft.record.id}
      />
    </div>
  );
}
