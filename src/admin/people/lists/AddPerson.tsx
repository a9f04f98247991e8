import { Button } from "@mui/material";
import { type ReactNode, useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import UserListRow from "../../../people/users/UserListRow";
import type { UserRecord } from "../../../people/users/UserRecord";
import { firstText } from "../../../ui/focus/firstText";
import { isFocusLost } from "../../../ui/focus/lostFocus";
import { useNextFocus } from "../../../ui/focus/useNextFocus";
import { useSending } from "../../../ui/forms/useSending";
import SaveFailed from "../../../ui/notices/SaveFailed";
import UserSearchList from "../search/UserSearchList";
import "./lists.css";

type Props = {
  /** Tells what they are added to. */
  about?: string;
  /** Rejects when the server refuses. */
  onAdd: (userId: string) => Promise<unknown>;
  /** Something else has to be said first. */
  isIncomplete?: boolean;
  /** What else is to be said of the picked person. */
  children?: ReactNode;
};

const nameAndAddress = { title: ":name", description: ":email" };

/** In a low window, the button that adds them lies below what can be seen. */
const bringIntoView = (person: HTMLElement | null) => person?.scrollIntoView({ block: "nearest" });

/** Finds somebody of the org and adds them to a record. */
export default function AddPerson({ about, onAdd, isIncomplete, children }: Props) {
  const [picked, setPicked] = useState<UserRecord>();
  const { isSending, failure, send, forget } = useSending();
  const place = useRef<HTMLElement>(null);
  const focusNext = useNextFocus();

  async function add({ id }: UserRecord): Promise<void> {
    await onAdd(id);
    // Somebody else may have been picked meanwhile.
    setPicked((now) => (now?.id === id ? undefined : now));
    // Others are to follow, unless the admin has gone on elsewhere.
    focusNext(() => (isFocusLost(place.current) ? firstText(place.current) : null));
  }

  return (
    // In a low window the names move up for "Add", under the second half of a double click.
    <section ref={place} data-one-press className="add-person">
      <h3>
        <FormattedMessage id="admin.add-user" defaultMessage="Add user" />
      </h3>
      {about && <p>{about}</p>}
      <UserSearchList
        autoLoad={false}
        selected={picked?.id}
        onSelect={(user) => {
          setPicked(user);
          forget();
        }}
      />
      {picked && (
        <div key={picked.id} ref={bringIntoView} className="picked-person">
          <UserListRow user={picked} label={nameAndAddress} />
          {children}
          <Button
            variant="contained"
            disabled={isIncomplete}
            loading={isSending}
            onClick={() => send(() => add(picked))}
          >
            <FormattedMessage id="button.add" defaultMessage="Add" />
          </Button>
          {failure && <SaveFailed failure={failure} />}
        </div>
      )}
    </section>
  );
}
