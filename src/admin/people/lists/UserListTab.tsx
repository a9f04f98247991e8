import { useState } from "react";
import { acceptedOrThrow } from "../../../core/server/accepted";
import RosterList from "../../../people/roster/RosterList";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import AddPerson from "./AddPerson";
import "./lists.css";

/** The people who belong to the record, with the means to add and remove them. */
export default function UserListTab({ view, opts: { userList } }: AdminTabProps) {
  const [edition, setEdition] = useState(0);
  if (!userList) return null;
  const change = async (change: typeof userList.add, userId: string) => {
    try {
      await acceptedOrThrow(change(userId, view.id));
    } finally {
      // Also after a failure: the server may have acted, and only its answer got lost.
      setEdition((now) => now + 1);
    }
  };
  return (
    <div className="people-tab">
      <AddPerson onAdd={(userId) => change(userList.add, userId)} />
      <RosterList
        admin
        query={userList.query.replace("$id", view.id)}
        hash={edition}
        height="100%"
        remove={(userId) => change(userList.remove, userId)}
      />
    </div>
  );
}
