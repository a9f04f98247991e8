import { useState } from "react";
import { FormattedMessage } from "react-intl";
import UserSearch from "../search/UserSearch";
import type { UserRecord } from "../users/UserRecord";
import AddRelationDialog from "./AddRelationDialog";

/** Finds somebody of the org whom the signed-in member is related to. */
export default function AddRelationScreen() {
  const [picked, setPicked] = useState<UserRecord>();
  return (
    <div className="screen-column">
      <h1 className="visually-hidden">
        <FormattedMessage id="relations.add" defaultMessage="Add relation" />
      </h1>
      <UserSearch variant="single" filterSelf onAdd={setPicked} onRemove={() => setPicked(undefined)} />
      {picked && <AddRelationDialog user={picked} close={() => setPicked(undefined)} />}
    </div>
  );
}
