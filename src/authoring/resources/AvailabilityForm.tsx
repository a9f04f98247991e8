import { useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import { useFirstField } from "../../ui/focus/useFirstField";
import { FieldKind } from "../../ui/forms/FieldKind";
import FieldRows from "../../ui/forms/FieldRows";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormFieldList from "../../ui/forms/FormFieldList";
import { saveByKey } from "../../ui/keyboard/saveByKey";
import SaveFailed from "../../ui/notices/SaveFailed";
import { unnamedWindow } from "./AvailabilityItem";
import SaveCancelButtons from "./SaveCancelButtons";

export const availabilityFields: readonly FieldSpec[] = [
  { path: "name", kind: FieldKind.FIELD, title: "Name" },
  { path: "description", kind: FieldKind.BLOCK, title: "Description" },
  { path: "query", kind: FieldKind.FIELD, title: "Query" },
  { path: "periodStart", kind: FieldKind.DATE, title: "Period Start" },
  { path: "periodEnd", kind: FieldKind.DATE, title: "Period End" },
  { path: "timezone", kind: FieldKind.TIMEZONE, title: "Time Zone" },
  { path: "status", kind: FieldKind.STATUS, title: "Status" },
];

type Props = { draft: AdminTabProps["draft"]; onSave: () => void; onCancel: () => void };

/** All of a window but its hours, which are drawn into the week beside it. */
export default function AvailabilityForm({ draft, onSave, onCancel }: Props) {
  const { record, isSaving, failure, isGone } = draft;
  const place = useRef<HTMLElement>(null);
  const [isUnnamed] = useState(!record.name);
  useFirstField(place, isUnnamed);
  return (
    <section
      ref={place}
      className="availability-list"
      aria-label={record.name ?? unnamedWindow}
      onKeyDown={saveByKey(onSave)}
    >
      <FieldRows>
        <FormFieldList
          form={availabilityFields}
          data={record}
          isUntouched={!draft.isChanged}
          parentId={record.id}
          onChange={(path, value) => draft.change({ [path]: value ?? null })}
        />
      </FieldRows>
      {failure && <SaveFailed failure={failure} />}
      {isGone && (
        <p role="alert" className="text-danger">
          <FormattedMessage id="console.gone" defaultMessage="Somebody else has deleted this." />
        </p>
      )}
      <SaveCancelButtons onSave={onSave} onCancel={onCancel} disabled={isSaving} />
    </section>
  );
}
