import type { AdminTabProps } from "../../frame/AdminTabProps";
import InnerTabs from "./InnerTabs";
import UserActivityTab from "./UserActivityTab";
import UserDataTab from "./UserDataTab";
import UserHeatMapTab from "./UserHeatMapTab";

const tabs = [
  { value: "activity", id: "admin.activity", text: "Activity", Part: UserActivityTab },
  { value: "heatmap", id: "admin.heatmap", text: "Heatmap", Part: UserHeatMapTab },
  { value: "data", id: "admin.userData", text: "User data", Part: UserDataTab },
];

/** What a person did, and what the org keeps about them. */
export default function UserActivityTabs(props: AdminTabProps) {
  return <InnerTabs tabs={tabs} {...props} />;
}
