/*
 * Shows the devices of the viewed person over the tab's full height.
 */
import UserDeviceList from "../../../people/profile/UserDeviceList";
import type { AdminTabProps } from "../../frame/AdminTabProps";

export default function UserDevicesTab({ view }: AdminTabProps) {
  return <UserDeviceList id={view.id} height="100%" />;
}
