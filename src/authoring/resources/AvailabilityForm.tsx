import { saveByKey } from "../../ui/components/saveByKey";
import { FieldKind } from "../../ui/forms/FieldKind";
import FieldRows from "../../ui/forms/FieldRows";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormFieldList from "../../ui/forms/FormFieldList";
import { unnamedWindow } from "./AvailabilityItem";
import type { ResourceAvailability } from "./AvailabilityService";
import SaveCancelButtons from "./SaveCancelButtons";

const form: readonly FieldSpec[] = [
  { path: "name", kind: FieldKind.FIELD, title: "Name" },
  { path: "description", kind: FieldKind.BLOCK, title: "Description" },
  { path: "query", kind: FieldKind.FIELD, title: "Query" },
  { path: "periodStart", kind: FieldKind.DATE, title: "Period Start" },
  { path: "periodEnd", kind: FieldKind.DATE, title: "Period End" },
  { path: "timezone", kind: FieldKind.TIMEZONE, title: "Time Zone" },
  { path: "status", kind: FieldKind.STATUS, title: "Status" },
];

type Props = {
  window: ResourceAvailability;
  isBusy: boolean;
  onChange: (window: ResourceAvailability) => void;
  onSave: () => void;
  onCancel: () => void;
};

/** All of a window but its hours, which are drawn into the week beside it. */
export default function AvailabilityForm({ window, isBusy, onChange, onSave, onCancel }: Props) {
  return (
    <section
      className="availability-list"
      aria-label={window.name ?? unnamedWindow}
      onKeyDown={saveByKey(onSave)}
    >
      <FieldRows>
        <FormFieldList
          form={form}
          data={window}
          parentId={window.id ?? undefined}
          onChange={(path, value) => onChange({ ...window, [path]: value })}
        />
      </FieldRows>
      <SaveCancelButtons onSave={onSave} onCancel={onCancel} disabled={isBusy} />
    </section>
  );
}
