import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { Visit } from "../../core/server/Visit";
import { EventBus } from "../../core/support/events/EventBus";
import { say } from "../../locales/say";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import FormFieldList from "../../ui/forms/FormFieldList";
import { useSending } from "../../ui/forms/useSending";
import SaveFailed from "../../ui/notices/SaveFailed";
import type { UserRecord } from "../users/UserRecord";
import { UserService } from "../users/UserService";
import { RelatedPersonService } from "./RelatedPersonService";
import { RelationKind } from "./RelationKind";
import { UserRelationService } from "./UserRelationService";

const question = RelatedPersonService.formFields.filter(({ path }) => path === "relation");

/** Asks how a member is related to somebody, and adds the relation. */
export default function AddRelationDialog({ user, close }: { user: UserRecord; close: () => void }) {
  const [relation, setRelation] = useState<string>(RelationKind.Child);
  const { isSending, failure, send } = useSending();
  const { formatMessage } = useIntl();
  const name = UserService.displayName(user);

  const add = async () => {
    const visit = Visit.now();
    await visit.of(UserRelationService.Instance).createRelation(user.id, relation);
    close();
    if (visit.isOpen) EventBus.send(EventBus.SystemNavigate, `/${visit.org}/relations`);
  };
  return (
    <ResponsiveDialog
      open
      close={close}
      variant="prompt"
      title={formatMessage({ id: "relations.add", defaultMessage: "Add relation" })}
    >
      <div className="prompt-form">
        <strong dir="auto">{name}</strong>
        <FormFieldList
          storesDefaults
          form={question}
          data={{ relation }}
          onChange={(_path, value) => setRelation(String(value ?? ""))}
          disabled={isSending}
        />
        {failure && (
          <SaveFailed
            failure={failure}
            text={say("relations.not-added", "{name} could not be added. Perhaps you are related already?", {
              name,
            })}
          />
        )}
        <div className="prompt-buttons">
          <Button variant="contained" disabled={!relation || isSending} onClick={() => send(add)}>
            <FormattedMessage id="button.add" defaultMessage="Add" />
          </Button>
          <Button onClick={close}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
        </div>
      </div>
    </ResponsiveDialog>
  );
}
