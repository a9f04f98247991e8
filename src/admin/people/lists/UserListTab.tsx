/*
 * Shows the roster that a tab's options describe and sends additions and removals through the same
 * membership store. The store's settled value goes to the roster as its hash, and the person added
 * last is remembered for the roster until that person is removed.
 */
import { useState } from "react";
import { useStorePart } from "../../../core/support/state/Store";
import RosterList from "../../../people/roster/RosterList";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import type { UserListOption } from "../../frame/AdminViewOptions";
import AddPerson from "./AddPerson";
import "./lists.css";

/** The people who belong to the record, with the means to add and remove them. */
export default function UserListTab({ view, opts: { userList } }: AdminTabProps) {
  return userList && <People {...userList} entityId={view.id} />;
}

function People({ query, members, about, entityId }: UserListOption & { entityId: string }) {
  const settled = useStorePart(members, () => members.settled);
  const [added, setAdded] = useState<string>();
  // The ids go in the order person, record. Adding states a change from false to true, removing
  // one from true to false.
  const change = (userId: string, to: boolean) => members.change({ ids: [userId, entityId], from: !to, to });
  const remove = (userId: string) => {
    // Only the latest addition is remembered, so removing anybody else leaves it as it is.
    if (userId === added) setAdded(undefined);
    return change(userId, false);
  };
  return (
    <div className="people-tab">
      <AddPerson about={about} onAdd={(userId) => change(userId, true).then(() => setAdded(userId))} />
      <RosterList
        admin
        query={query.replace("$id", entityId)}
        hash={settled}
        added={added}
        height="100%"
        remove={remove}
      />
    </div>
  );
}
