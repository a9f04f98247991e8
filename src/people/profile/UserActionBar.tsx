import { type ReactNode, useState, useSyncExternalStore } from "react";
import { FormattedMessage } from "react-intl";
import { OrgConfig, type ProfileConfig } from "../../core/org/OrgConfig";
import DialogTitleBar from "../../ui/dialogs/DialogTitleBar";
import { useLeaveDialogs } from "../../ui/dialogs/LeavableDialog";
import { notices } from "../../ui/notices/notices";
import { FollowingCache } from "../users/FollowingCache";
import { type ContactAction, contactActions } from "./ContactAction";
import ContactButton from "./ContactButton";
import type { ContactPerson } from "./contactTarget";
import { openManagedChannel } from "./openManagedChannel";
import "./profile.css";

type UserActionBarProps = {
  id?: string | null;
  email?: string | null;
  /** A "tel:" address. */
  mobile?: string | null;
  /** The buttons appear with it, and stay as they are. */
  template?: ProfileConfig;
  title?: ReactNode;
  close?: () => void;
};

/** The top of a user's profile: a title, and the ways in which the org lets people reach each other. */
export default function UserActionBar({ id, email, mobile, template, title, close }: UserActionBarProps) {
  return (
    <DialogTitleBar
      title={title ?? <FormattedMessage id="profile.title" defaultMessage="Profile" />}
      close={close}
    >
      {id && (
        <ContactButtons key={template ? id : "unseen"} person={{ id, email, mobile }} template={template} />
      )}
    </DialogTitleBar>
  );
}

function ContactButtons({ person, template }: { person: ContactPerson; template?: ProfileConfig }) {
  const [entries] = useState(() => contactActions(template ?? OrgConfig.profileConfig()));
  const following = FollowingCache.Instance;
  const isFollowing = useSyncExternalStore(following.listen, () => following.isFollowing(person.id));
  const leaveDialogs = useLeaveDialogs();
  if (entries.length === 0) return null;

  const act = ({ action, id }: ContactAction) => {
    if (action === "follow") void following.follow(person.id, !isFollowing);
    if (action !== "managedChannel" || !id) return;
    openManagedChannel(id, person.id).then(leaveDialogs, (failure) =>
      notices.fail(failure, { id: "chat.connect-failed", defaultMessage: "The chat could not be opened" }),
    );
  };
  return (
    // Until the person is known, unseen buttons keep the room: somebody may be pressing what lies below them.
    <div className="contact-buttons" style={{ visibility: template ? undefined : "hidden" }}>
      {entries.map((entry, index) => (
        <ContactButton
          // An org may offer several channels; the list never changes its order.
          key={`${entry.action} ${index}`}
          entry={entry}
          person={person}
          isFollowing={isFollowing}
          onClick={() => act(entry)}
        />
      ))}
    </div>
  );
}
