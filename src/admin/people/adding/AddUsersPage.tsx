import { useState } from "react";
import TabBar from "../../../ui/components/TabBar";
import CreateUserForm from "./CreateUserForm";
import ExistingUserSearch from "./ExistingUserSearch";
import "./adding.css";

const tabs = [
  { value: "new", id: "admin.user.createUser", text: "Create a new user" },
  { value: "existing", id: "admin.user.existingUser", text: "Find existing external user" },
];

/** The console's page that brings people into the org. */
export default function AddUsersPage() {
  const [tab, setTab] = useState("new");
  return (
    <div className="add-users">
      <TabBar tabs={tabs} value={tab} onChange={setTab} />
      <div className="add-users-tab">{tab === "new" ? <CreateUserForm /> : <ExistingUserSearch />}</div>
    </div>
  );
}
