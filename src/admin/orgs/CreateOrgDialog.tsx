import { Button } from "@mui/material";
import { useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import { useFirstField } from "../../ui/focus/useFirstField";
import { FieldKind } from "../../ui/forms/FieldKind";
import FieldRows from "../../ui/forms/FieldRows";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormFieldList from "../../ui/forms/FormFieldList";
import { useSending } from "../../ui/forms/useSending";
import SaveFailed from "../../ui/notices/SaveFailed";

export type NewOrg = Partial<
  Record<"name" | "primaryColor" | "secondaryColor" | "headerColor" | "navColor", string>
>;

const half = { className: "w50" };

const form: readonly FieldSpec[] = [
  { path: "name", title: "Name" },
  { path: "primaryColor", title: "Primary color", kind: FieldKind.COLOR, config: half },
  { path: "secondaryColor", title: "Secondary color", kind: FieldKind.COLOR, config: half },
  { path: "headerColor", title: "Mobile header color", kind: FieldKind.COLOR, config: half },
  { path: "navColor", title: "Web nav color", kind: FieldKind.COLOR, config: half },
];

type FormProps = { init: NewOrg; create: (org: NewOrg) => Promise<void> };

/** Asks for what a new org below this one begins with. */
export default function CreateOrgDialog({ cancel, ...props }: FormProps & { cancel: () => void }) {
  const { formatMessage } = useIntl();
  return (
    <ResponsiveDialog
      open
      close={cancel}
      title={formatMessage({ id: "admin.orgs.create", defaultMessage: "Create org" })}
    >
      <NewOrgForm {...props} />
    </ResponsiveDialog>
  );
}

function NewOrgForm({ init, create }: FormProps) {
  const [org, setOrg] = useState(init);
  const { isSending, failure, send } = useSending();
  const isComplete = form.every(({ path }) => org[path as keyof NewOrg]?.trim());
  const place = useRef<HTMLFormElement>(null);
  useFirstField(place, true);

  return (
    <form
      ref={place}
      className="prompt-form"
      onSubmit={(event) => {
        event.preventDefault();
        void send(() => create(org));
      }}
    >
      <FieldRows>
        <FormFieldList
          form={form}
          data={org}
          onChange={(path, value) => setOrg((now) => ({ ...now, [path]: value }))}
        />
      </FieldRows>
      {failure && <SaveFailed failure={failure} />}
      <div className="prompt-buttons">
        <Button type="submit" variant="contained" disabled={!isComplete} loading={isSending}>
          <FormattedMessage id="button.create" defaultMessage="Create" />
        </Button>
      </div>
    </form>
  );
}
