/*
 * Switches between two panels with a tab bar: the search for people and the form that creates one.
 * The chosen tab is local state, so the search comes first whenever the page is mounted anew.
 */
import { useState } from "react";
import { LayoutMetrics } from "../../../core/support/platform/LayoutMetrics";
import UserSearch from "../../../people/search/UserSearch";
import FluidLayout from "../../../ui/layout/FluidLayout";
import TabBar from "../../../ui/layout/TabBar";
import CreateUserForm from "../adding/CreateUserForm";
import "./lite.css";

const AdminLiteTab = { FindUser: 0, CreateUser: 1 } as const;

const tabs = [
  { value: AdminLiteTab.FindUser, id: "admin.menu.users", text: "Users" },
  { value: AdminLiteTab.CreateUser, id: "admin.button.createUser", text: "Create user" },
];

/** Finds and creates people, for those who are no admins but may look after the org's people. */
export default function AdminLiteUsersPage() {
  const [tab, setTab] = useState<number>(AdminLiteTab.FindUser);
  // Only one panel is mounted at a time. Switching tabs unmounts the other, along with whatever
  // state it holds itself.
  return (
    <div className="lite-admin">
      <TabBar tabs={tabs} value={tab} onChange={setTab} />
      <FluidLayout justify="justify-content-left" lg="12" margin={LayoutMetrics.header + 92}>
        {tab === AdminLiteTab.FindUser ? <UserSearch variant="profile" /> : <CreateUserForm />}
      </FluidLayout>
    </div>
  );
}
