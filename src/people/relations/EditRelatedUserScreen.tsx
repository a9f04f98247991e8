import { lazy, Suspense, useState } from "react";
import { FormattedMessage } from "react-intl";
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
  const [changes, setChanges] = useState<RelatedPerson>();
  const { isSending, failure, send } = useSending();
  const [isPhotoOpen, setPhotoOpen] = useState(false);
  const person = stored && { ...stored, ...changes };

  const update = async () => {
    await UserRelationService.Instance.updateUser(id, { ...person, relation });
    close(true);
  };
  return (
    <div className="related-person">
      <RelatedPersonHeader
        title={<FormattedMessage id="relations.edit" defaultMessage="Edit" />}
        action={<FormattedMessage id="button.update" defaultMessage="Update" />}
        isReady={
          Boolean(changes) && RelatedPersonService.isValid(person!, ["first", "last", "dob", "gender"])
        }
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
      {failure && <SaveFailed failure={failure} />}
      {person && (
        <FormFieldList
          form={fields}
          data={person}
          onChange={(path, value) => setChanges((before) => setPath(before ?? {}, path, value))}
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
  const details = data?.relatedUserDetails;
  if (!details) throw new Error("The related person is not known");
  return details.dob ? details : { ...details, ...RelatedPersonService.defaultsOf(fields) };
}
