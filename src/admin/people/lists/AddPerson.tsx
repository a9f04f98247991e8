import { Button } from "@mui/material";
import { type ReactNode, useState } from "react";
import { FormattedMessage } from "react-intl";
import { Log } from "../../../core/support/Log";
import UserListRow from "../../../people/users/UserListRow";
import type { UserRecord } from "../../../people/users/UserRecord";
import SaveFailed from "../../../ui/components/SaveFailed";
import UserSearchList from "../search/UserSearchList";
import "./lists.css";

type Props = {
  /** Rejects when the server refuses. */
  onAdd: (userId: string) => Promise<void>;
  /** Something else has to be said first. */
  isIncomplete?: boolean;
  /** What else is to be said of the picked person. */
  children?: ReactNode;
};

const nameAndAddress = { title: ":name", description: ":email" };

/** Finds somebody of the org and adds them to a record. */
export default function AddPerson({ onAdd, isIncomplete, children }: Props) {
  const [picked, setPicked] = useState<UserRecord>();
  const [progress, setProgress] = useState<"adding" | "failed">();

  async function add({ id }: UserRecord): Promise<void> {
    setProgress("adding");
    try {
      await onAdd(id);
      setProgress(undefined);
      // Somebody else may have been picked meanwhile.
      setPicked((now) => (now?.id === id ? undefined : now));
    } catch (failure) {
      Log.error(failure);
      setProgress("failed");
    }
  }

  return (
    <section className="add-person">
      <h3>
        <FormattedMessage id="admin.add-user" defaultMessage="Add user" />
      </h3>
      <UserSearchList
        autoLoad={false}
        selected={picked?.id}
        onSelect={(user) => {
          setPicked(user);
          if (progress === "failed") setProgress(undefined);
        }}
      />
      {picked && (
        <div className="picked-person">
          <UserListRow user={picked} label={nameAndAddress} />
          {children}
          <Button
            variant="contained"
            disabled={isIncomplete}
            loading={progress === "adding"}
            onClick={() => add(picked)}
          >
            <FormattedMessage id="button.add" defaultMessage="Add" />
          </Button>
          {progress === "failed" && <SaveFailed />}
        </div>
      )}
    </section>
  );
}
