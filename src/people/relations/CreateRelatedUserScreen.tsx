import { Alert } from "@mui/material";
import { useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { Refusal, refusalReason } from "../../core/server/Refusal";
import { setPath } from "../../core/support/documents/paths";
import { EventBus } from "../../core/support/events/EventBus";
import { withoutHiddenDetail } from "../../core/support/records/Gender";
import { compareText } from "../../core/support/texts/texts";
import { useUnfinished } from "../../core/unfinished/useUnfinished";
import { say } from "../../locales/say";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormFieldList from "../../ui/forms/FormFieldList";
import type { ChoiceOption } from "../../ui/forms/SelectOptions";
import DraftNotice from "../../ui/notices/DraftNotice";
import { UserService } from "../users/UserService";
import type { RelatedPerson } from "./RelatedPerson";
import RelatedPersonHeader from "./RelatedPersonHeader";
import { RelatedPersonService } from "./RelatedPersonService";
import { UserRelationService } from "./UserRelationService";
import "./relations.css";

type CreateRelatedUserScreenProps = {
  /** Told whether somebody was added. A screen of its own leads to the list of relations instead. */
  close?: (isChanged: boolean) => void;
  /** The groups that a new person can join. */
  groups?: ChoiceOption[];
};

const fields = RelatedPersonService.formFields.filter(({ path }) => path !== "name");

const showRelations = () => EventBus.send(EventBus.SystemNavigate, `/${AppContext.orgId}/relations`);

/** Adds a person whom the signed-in member is related to. */
export default function CreateRelatedUserScreen({
  close = showRelations,
  groups,
}: CreateRelatedUserScreenProps) {
  const {
    content: entered,
    writtenAt,
    keep,
    drop,
    finish,
  } = useUnfinished<RelatedPerson>("record", "relatedPerson");
  const [isSending, setSending] = useState(false);
  const [failure, setFailure] = useState<string>();
  /** Missing once the screen has been left. */
  const place = useRef<HTMLDivElement>(null);
  const [form] = useState(() => (groups?.length ? [...fields, groupField(groups)] : fields));
  const person: RelatedPerson = { ...RelatedPersonService.defaultsOf(form), ...entered };

  const change = (path: string, value: unknown) => {
    const changed = setPath(entered ?? {}, path, value);
    keep(changed, UserService.fullName(changed.first, changed.last));
  };
  const isReady = RelatedPersonService.isValid(person);
  const create = async () => {
    setSending(true);
    setFailure(undefined);
    try {
      await UserRelationService.Instance.createUser({ ...person, ...withoutHiddenDetail(person) });
      // Whoever didn't wait for the answer may be typing the next person by now.
      if (entered) finish(entered);
      if (place.current) close(true);
      return;
    } catch (failure) {
      const { first = "", email } = person;
      const text =
        failure instanceof Refusal
          ? say("relations.not-created", "Error creating {name}, please try again", { name: first ?? "" })
          : say("relations.unsure", "Error adding {name}", { name: email || first || "" });
      setFailure(refusalReason(failure) ?? text);
    }
    setSending(false);
  };
  return (
    <div ref={place} className="related-person">
      <RelatedPersonHeader
        title={<FormattedMessage id="relations.create" defaultMessage="Create" />}
        action={<FormattedMessage id="button.create" defaultMessage="Create" />}
        isReady={isReady}
        isSending={isSending}
        onAction={create}
        onCancel={() => {
          drop();
          close(false);
        }}
        canCancel
      />
      <DraftNotice writtenAt={writtenAt} onDiscard={drop} />
      <FormFieldList form={form} data={person} onChange={change} disabled={isSending} />
      {entered && !isReady && (
        <p className="mt-3 text-muted">
          <FormattedMessage id="wizard.incomplete" defaultMessage="Some answers are still missing." />
        </p>
      )}
      {failure && (
        <Alert severity="error" className="mt-3">
          {failure}
        </Alert>
      )}
    </div>
  );
}

function groupField(groups: ChoiceOption[]): FieldSpec {
  return {
    kind: FieldKind.DROPDOWN,
    path: "groupHandle",
    resource: "relations.group",
    title: "Select group for the user",
    opts: [...groups].sort((a, b) => compareText(a.display, b.display)),
    // The org puts its usual group first.
    default: groups[0]?.value,
  };
}
