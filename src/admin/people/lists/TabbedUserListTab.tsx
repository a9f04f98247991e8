import { Tab, Tabs } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import { useStorePart } from "../../../core/support/state/Store";
import RosterList from "../../../people/roster/RosterList";
import ValuePairSelect from "../../../ui/forms/ValuePairSelect";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import AddPerson from "./AddPerson";
import "./lists.css";

/** The people of the record by what they are there, such as members and trainers. */
export default function TabbedUserListTab({ view, opts: { tabbedUserList } }: AdminTabProps) {
  const { tabs, roles, members } = tabbedUserList!;
  const [open, setOpen] = useState(tabs[0]?.tab);
  const [role, setRole] = useState(roles[0]?.value ?? "member");
  const [added, setAdded] = useState<string>();
  const settled = useStorePart(members, () => members.settled);
  const { formatMessage } = useIntl();
  const remove = (userId: string) => {
    if (userId === added) setAdded(undefined);
    return members.change({ ids: [userId, view.id], from: open!, to: null });
  };
  const query = tabs.find(({ tab }) => tab === open)?.query.replace("$id", view.id);
  return (
    <div className="people-tab">
      <AddPerson
        onAdd={(userId) =>
          members.change({ ids: [userId, view.id], from: null, to: role }).then(() => setAdded(userId))
        }
      >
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
            hash={settled}
            added={added}
            height="100%"
            remove={remove}
          />
        )}
      </div>
    </div>
  );
}
