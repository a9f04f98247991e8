import RosterList from "../../../people/roster/RosterList";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import AddPerson from "./AddPerson";
import { usePeopleChanges } from "./usePeopleChanges";
import "./lists.css";

/** The people who belong to the record, with the means to add and remove them. */
export default function UserListTab({ view, opts: { userList } }: AdminTabProps) {
  const { edition, add, remove } = usePeopleChanges();
  if (!userList) return null;
  const query = userList.query.replace("$id", view.id);
  return (
    <div className="people-tab">
      <AddPerson onAdd={(userId) => add(userId, query, () => userList.add(userId, view.id))} />
      <RosterList
        admin
        query={query}
        hash={edition}
        height="100%"
        remove={(userId) => remove(userId, query, () => userList.remove(userId, view.id))}
      />
    </div>
  );
}
