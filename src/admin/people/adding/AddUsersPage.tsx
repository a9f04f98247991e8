import { useState } from "react";
import TabBar from "../../../ui/layout/TabBar";
import PageScreen from "../../frame/PageScreen";
import CreateUserForm from "./CreateUserForm";
import ExistingUserSearch from "./ExistingUserSearch";

const tabs = [
  { value: "new", id: "admin.user.createUser", text: "Create a new user" },
  { value: "existing", id: "admin.user.existingUser", text: "Find existing external user" },
];

/** The console's page that brings people into the org. */
export default function AddUsersPage() {
  const [tab, setTab] = useState("new");
  return (
    <PageScreen tabs={<TabBar tabs={tabs} value={tab} onChange={setTab} />}>
      {tab === "new" ? <CreateUserForm /> : <ExistingUserSearch />}
    </PageScreen>
  );
}
