import { Tab, Tabs } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import RosterList from "../../../people/roster/RosterList";
import ValuePairSelect from "../../../ui/forms/ValuePairSelect";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import AddPerson from "./AddPerson";
import { usePeopleChanges } from "./usePeopleChanges";
import "./lists.css";

/** The people of the record by what they are there, such as members and trainers. */
export default function TabbedUserListTab({ view, opts: { tabbedUserList } }: AdminTabProps) {
  const { tabs, roles, add, remove } = tabbedUserList!;
  const [open, setOpen] = useState(tabs[0]?.tab);
  const [role, setRole] = useState(roles[0]?.value ?? "member");
  const changes = usePeopleChanges();
  const { formatMessage } = useIntl();
  const queryOf = (kind?: string) =>
    tabs.find(({ tab }) => tab === kind)?.query.replace("$id", view.id) ?? "";
  const query = queryOf(open);
  return (
    <div className="people-tab">
      <AddPerson onAdd={(userId) => changes.add(userId, queryOf(role), () => add(userId, view.id, role))}>
        <ValuePairSelect
          field="role"
          label={formatMessage({ id: "admin.user.role", defaultMessage: "Role" })}
          value={role}
          opts={{ values: roles.map(({ value, title }) => [value, title]) }}
          change={(_field, chosen) => setRole(String(chosen))}
        />
      </AddPerson>
      <div className="people-by-role">
        {open !== undefined && (
          <Tabs
            value={open}
            variant="scrollable"
            scrollButtons="auto"
            onChange={(_, chosen: string) => {
              setOpen(chosen);
              setRole(chosen);
            }}
          >
            {tabs.map(({ tab, title }) => (
              <Tab key={tab} value={tab} label={title} />
            ))}
          </Tabs>
        )}
        {query && (
          <RosterList
            key={open}
            admin
            query={query}
            hash={changes.edition}
            height="100%"
            remove={(userId) => changes.remove(userId, query, () => remove(userId, view.id))}
          />
        )}
      </div>
    </div>
  );
}
