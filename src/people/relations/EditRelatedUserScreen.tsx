import { lazy, Suspense, useState } from "react";
import { FormattedMessage } from "react-intl";
import { acceptedOrThrow } from "../../core/server/accepted";
import { setPath } from "../../core/support/paths";
import { useLatest } from "../../core/support/useLatest";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import { retriable } from "../../ui/components/retriable";
import SaveFailed from "../../ui/components/SaveFailed";
import FormFieldList from "../../ui/forms/FormFieldList";
import { useSending } from "../../ui/forms/useSending";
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

/** Keeps the details and the picture of a related person up to date. */
export default function EditRelatedUserScreen(props: EditRelatedUserScreenProps) {
  return <Editor key={props.id} {...props} />;
}

function Editor({ id, relation, close }: EditRelatedUserScreenProps) {
  const { data: stored, error, retry } = useLatest(() => loadPerson(id), [id]);
  const [edited, setEdited] = useState<RelatedPerson>();
  const { isSending, hasFailed, send } = useSending();
  const [isPhotoOpen, setPhotoOpen] = useState(false);
  const person = edited ?? stored;

  const update = async () => {
    await acceptedOrThrow(UserRelationService.Instance.updateUser(id, { ...person, relation }));
    close(true);
  };
  return (
    <div className="related-person">
      <RelatedPersonHeader
        title={<FormattedMessage id="relations.edit" defaultMessage="Edit" />}
        action={<FormattedMessage id="button.update" defaultMessage="Update" />}
        isReady={Boolean(edited) && RelatedPersonService.isValid(edited!, ["first", "last", "dob", "gender"])}
        isSending={isSending}
        onAction={() => send(update)}
        onCancel={() => close(false)}
      />
      <ProfileImageAvatar
        id={id}
        size={128}
        className="related-person-picture"
        onClick={() => setPhotoOpen(true)}
      />
      {!person && (error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />)}
      {hasFailed && <SaveFailed />}
      {person && (
        <FormFieldList
          storesDefaults
          form={fields}
          data={person}
          onChange={(path, value) => setEdited((before) => setPath(before ?? stored ?? {}, path, value))}
          disabled={isSending}
        />
      )}
      <Suspense>
        {isPhotoOpen && <ProfilePhotoDialog id={id} open close={() => setPhotoOpen(false)} />}
      </Suspense>
    </div>
  );
}

async function loadPerson(id: string): Promise<RelatedPerson> {
  const { data } = await UserRelationService.Instance.loadUser(id);
  if (!data?.relatedUserDetails) throw new Error("The related person is not known");
  return data.relatedUserDetails;
}
