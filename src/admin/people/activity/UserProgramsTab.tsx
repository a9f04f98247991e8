import type { AdminTabProps } from "../../frame/AdminTabProps";
import InnerTabs from "./InnerTabs";
import UserProgramsTable from "./UserProgramsTable";
import UserPurchasesTable from "./UserPurchasesTable";

const tabs = [
  { value: "programs", id: "admin.menu.programs", text: "Programs", Part: UserProgramsTable },
  { value: "purchases", id: "admin.user.purchases", text: "Purchases", Part: UserPurchasesTable },
];

/** Where a person takes part, and what they bought. */
export default function UserProgramsTab(props: AdminTabProps) {
  return <InnerTabs tabs={tabs} {...props} />;
}
