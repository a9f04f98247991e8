import { IconButton } from "@mui/material";
import { lazy, Suspense, useState } from "react";
import { type IntlShape, useIntl } from "react-intl";
import { OrgConfig } from "../../core/org/OrgConfig";
import { useAppContext } from "../../core/server/useSession";
import { Platform } from "../../core/support/platform/Platform";
import { useLatest } from "../../core/support/state/useLatest";
import { classNames } from "../../ui/layout/classNames";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { retriable } from "../../ui/loading/retriable";
import InnerHtml from "../../ui/text/InnerHtml";
import { sanitizeInline } from "../../ui/text/sanitize";
import { loadUser } from "../users/loadUser";
import { loadUserDocument } from "../users/loadUserDocument";
import type { UserRecord } from "../users/UserRecord";
import { UserTemplate } from "../users/UserTemplate";
import ProfileImageAvatar from "./ProfileImageAvatar";
import "./profile.css";

const ProfilePhotoDialog = lazy(retriable(() => import("./ProfilePhotoDialog")));
const ProfileWizard = lazy(retriable(() => import("../wizard/ProfileWizard")));

type UserProfileHeaderProps = {
  userId: string;
  user?: UserRecord;
  className?: string;
  /** A new value reads everything anew, as after a change elsewhere in the profile. */
  hash?: number;
  /** The user could not be read: nothing more is to come. */
  hasFailed?: boolean;
};

/** Who somebody is: the picture and the lines that the org chose. People edit their own from here. */
export default function UserProfileHeader(props: UserProfileHeaderProps) {
  return <Header key={props.userId} {...props} />;
}

function Header({ userId, user, className, hash = 0, hasFailed }: UserProfileHeaderProps) {
  const isOwn = useAppContext().userId === userId;
  const [dialog, setDialog] = useState<"photo" | "wizard">();
  const [wizardRuns, setWizardRuns] = useState(0);
  const [firstHash] = useState(hash);
  const edits = wizardRuns + hash - firstHash;
  const intl = useIntl();

  const document = useLatest(() => loadUserDocument(userId, edits > 0), [userId, edits], { keep: true });
  const edited = useLatest(() => (edits > 0 ? loadUser(userId) : undefined), [userId, edits], {
    keep: true,
  });
  const shownUser = edited.data ?? user;
  const lines = shownUser && document.data && headerLines(shownUser, document.data.document, intl);
  const unfilled = document.error ? (
    <LoadFailed error={document.error} onRetry={document.retry} />
  ) : (
    <ListSkeleton shape="line" rows={3} />
  );
  return (
    <div className={classNames("profile-header", className)}>
      <ProfileImageAvatar
        id={userId}
        size={96}
        className="profile-picture"
        hash={edits}
        onClick={isOwn ? () => setDialog("photo") : undefined}
      />
      <div className="profile-lines">
        {lines?.map((line, index) => (
          <InnerHtml
            key={`${edits}:${index}`}
            tag={index === 0 ? "h1" : "div"}
            html={line}
            className={classNames(
              "profile-line",
              index === 0 ? "profile-name" : Platform.isMobile && "profile-line-small",
            )}
          />
        )) ??
          (!hasFailed && unfilled)}
      </div>
      {isOwn && (
        <IconButton
          className="profile-edit"
          aria-label={intl.formatMessage({ id: "profile.edit.edit", defaultMessage: "Edit profile" })}
          onClick={() => setDialog("wizard")}
        >
          <i aria-hidden className="fal fa-edit" />
        </IconButton>
      )}
      <Suspense>
        {dialog === "photo" && <ProfilePhotoDialog open close={() => setDialog(undefined)} />}
        {dialog === "wizard" && (
          <ProfileWizard
            startup={false}
            onClose={() => {
              setDialog(undefined);
              setWizardRuns(wizardRuns + 1);
            }}
          />
        )}
      </Suspense>
    </div>
  );
}

function headerLines(user: UserRecord, document: object, intl: IntlShape) {
  return OrgConfig.headerConfig(OrgConfig.profileConfig(user.groups)).map((line) =>
    sanitizeInline(UserTemplate.templateAttribute(line, user, undefined, document, intl)),
  );
}
