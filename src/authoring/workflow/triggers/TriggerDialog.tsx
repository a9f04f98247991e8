import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { isMissing } from "../../../core/support/documents/isMissing";
import ResponsiveDialog from "../../../ui/dialogs/ResponsiveDialog";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import FormFieldList from "../../../ui/forms/FormFieldList";
import { useSending } from "../../../ui/forms/useSending";
import { whenSettled } from "../../../ui/forms/whenSettled";
import SaveFailed from "../../../ui/notices/SaveFailed";

const fields: readonly FieldSpec[] = [
  { path: "name", resource: "form.name" },
  { path: "description", resource: "form.description", kind: FieldKind.BLOCK },
  { path: "behaviorKind", resource: "trigger.behavior", kind: FieldKind.DROPDOWN, opts: ["Script"] },
  { path: "behaviorId", resource: "trigger.behavior.id", kind: FieldKind.LIST_SCRIPT },
  { path: "status", resource: "button.status", title: "Status", kind: FieldKind.STATUS },
];

type Values = Readonly<Record<string, unknown>>;

type TriggerDialogProps = {
  show: boolean;
  onClose: () => void;
  /** Gets what was entered. Rejects when it isn't stored, and the dialog stays open. */
  onSave: (values: Values) => Promise<unknown>;
};

/** Adds a trigger. What was entered last stays for the next one. */
export default function TriggerDialog({ show, onClose, onSave }: TriggerDialogProps) {
  const [values, setValues] = useState<Values>({});
  const { isSending, failure, send } = useSending();
  const { formatMessage } = useIntl();
  const save = async () => {
    await onSave(Object.fromEntries(Object.entries(values).filter(([, value]) => !isMissing(value))));
    onClose();
  };
  return (
    <ResponsiveDialog
      variant="prompt"
      open={show}
      close={onClose}
      label={formatMessage({ id: "admin.tab.triggers", defaultMessage: "Triggers" })}
    >
      <div className="prompt-form">
        {failure && <SaveFailed failure={failure} />}
        <FormFieldList
          form={fields}
          data={values}
          onChange={(path, value) => setValues((now) => ({ ...now, [path]: value }))}
        />
        <Button variant="outlined" loading={isSending} onClick={whenSettled(() => send(save))}>
          <FormattedMessage id="button.add" defaultMessage="Add" />
        </Button>
      </div>
    </ResponsiveDialog>
  );
}
