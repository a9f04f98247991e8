import { Alert } from "@mui/material";
import { lazy, Suspense, useState, useSyncExternalStore } from "react";
import { FormattedMessage } from "react-intl";
import { EditedRecord } from "../../core/saving/EditedRecord";
import { Refusal } from "../../core/server/Refusal";
import { Visit } from "../../core/server/Visit";
import { withoutHiddenDetail } from "../../core/support/records/Gender";
import { useLatest } from "../../core/support/state/useLatest";
import FormFieldList from "../../ui/forms/FormFieldList";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { retriable } from "../../ui/loading/retriable";
import DraftNotice from "../../ui/notices/DraftNotice";
import SaveFailed from "../../ui/notices/SaveFailed";
import ProfileImageAvatar from "../profile/ProfileImageAvatar";
import type { RelatedPerson } from "./RelatedPerson";
import RelatedPersonHeader from "./RelatedPersonHeader";
import { RelatedPersonService } from "./RelatedPersonService";
import { UserRelationService } from "./UserRelationService";
import "./relations.css";

const ProfilePhotoDialog = lazy(retriable(() => import("../profile/ProfilePhotoDialog")));

type EditRelatedUserScreenProps = {
  id: string;
  /** As stored. */
  relation: string;
  /** Told whether something was changed. */
  close: (isChanged: boolean) => void;
};

const fields = RelatedPersonService.formFields.filter(({ path }) => path !== "email" && path !== "relation");

const texts = {
  title: <FormattedMessage id="relations.edit" defaultMessage="Edit" />,
  action: <FormattedMessage id="button.update" defaultMessage="Update" />,
};

/** Keeps the details and the picture of a related person up to date. */
export default function EditRelatedUserScreen({ id, relation, close }: EditRelatedUserScreenProps) {
  const { data: stored, error, retry } = useLatest(() => loadPerson(id), [id]);
  if (stored) return <Editor key={id} id={id} relation={relation} close={close} stored={stored} />;
  return (
    <div className="related-person">
      <RelatedPersonHeader {...texts} onCancel={() => close(false)} />
      {error instanceof Refusal ? (
        <Alert severity="info">
          <FormattedMessage
            id="relations.own-details"
            defaultMessage="These details are not yours to change. People who have an account keep their own."
          />
        </Alert>
      ) : error ? (
        <LoadFailed error={error} onRetry={retry} />
      ) : (
        <ListSkeleton shape="line" />
      )}
    </div>
  );
}

function Editor({ id, relation, close, stored }: EditRelatedUserScreenProps & { stored: RelatedPerson }) {
  const [record] = useState(() => new EditedRecord(placeOf(id, relation), stored));
  const draft = useSyncExternalStore(record.follow, record.draft);
  const { isChanged, isSaving, failure } = draft;
  const [isPhotoOpen, setPhotoOpen] = useState(false);
  const { record: person } = draft;

  const update = async () => {
    if (await draft.save(withoutHiddenDetail(person))) close(true);
  };
  return (
    <div className="related-person">
      <RelatedPersonHeader
        {...texts}
        isReady={isChanged && RelatedPersonService.isValid(person, ["first", "last", "gender"])}
        isSending={isSaving}
        onAction={update}
        onCancel={() => {
          draft.discard();
          close(false);
        }}
      />
      <DraftNotice writtenAt={draft.writtenAt} onDiscard={draft.discard} />
      <ProfileImageAvatar
        id={id}
        size={128}
        className="related-person-picture"
        onClick={() => setPhotoOpen(true)}
      />
      {failure && <SaveFailed failure={failure} />}
      <FormFieldList
        form={fields}
        data={person}
        onChange={(path, value) => draft.change({ [path]: value })}
        disabled={isSaving}
      />
      <Suspense>
        {isPhotoOpen && <ProfilePhotoDialog id={id} open close={() => setPhotoOpen(false)} />}
      </Suspense>
    </div>
  );
}

const placeOf = (id: string, relation: string, visit = Visit.now()) => ({
  visit,
  kind: "record" as const,
  key: `relatedPerson/${id}`,
  read: () => loadPerson(id, visit),
  write: (_changes: object, person: RelatedPerson) =>
    visit.of(UserRelationService.Instance).updateUser(id, { ...person, relation }),
  isPersonal: true,
  fields,
});

async function loadPerson(id: string, visit = Visit.now()): Promise<RelatedPerson> {
  const { data } = await visit.of(UserRelationService.Instance).loadUser(id);
  if (!data?.relatedUserDetails) throw new Refusal();
  return data.relatedUserDetails;
}
