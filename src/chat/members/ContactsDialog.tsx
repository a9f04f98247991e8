import { useState } from "react";
import { FormattedMessage } from "react-intl";
import UserSearch from "../../people/search/UserSearch";
import { notices } from "../../ui/notices/notices";
import { ChannelListService } from "../channels/ChannelListService";
import { changeContacts } from "./changeContacts";
import PeopleDialog from "./PeopleDialog";

type ContactsDialogProps = {
  open: boolean;
  close: () => void;
  /** "search" begins with a search for somebody new. */
  start?: "search" | (string & {});
};

const contacts = "direct as current";

/** The platform needs a moment until it lists a new contact. */
const settleTime = 400;

/** The people with whom the signed-in person has direct chats. */
export default function ContactsDialog({ open, close, start }: ContactsDialogProps) {
  const [isDirty, setDirty] = useState(false);
  const [hash, setHash] = useState(0);
  const isSearch = start === "search";
  const save = async (additions: string[], removals: string[]) => {
    try {
      await changeContacts(additions, removals);
      setDirty(false);
      void ChannelListService.Instance.lookAgain();
      return true;
    } catch (failure) {
      notices.fail(failure, {
        id: "chat.contacts-failed",
        defaultMessage: "Your contacts could not be saved",
      });
      return false;
    } finally {
      setTimeout(() => setHash((count) => count + 1), settleTime);
    }
  };
  return (
    <PeopleDialog
      open={open}
      close={close}
      confirm={isDirty}
      title={
        isSearch ? (
          <FormattedMessage id="manage.add-new-contact" defaultMessage="Add new contact" />
        ) : (
          <FormattedMessage id="manage.contacts" defaultMessage="Your contacts" />
        )
      }
    >
      <UserSearch
        filterSelf
        hash={hash}
        resolution={contacts}
        autoFocus
        start={isSearch ? undefined : { query: contacts, label: "contacts", actionLabel: "button.add" }}
        onAdd={() => setDirty(true)}
        onRemove={() => setDirty(true)}
        onSave={save}
      />
    </PeopleDialog>
  );
}
