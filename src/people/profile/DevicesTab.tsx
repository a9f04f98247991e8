import type { TabContentProps } from "./TabContentProps";
import UserDeviceList from "./UserDeviceList";

export default function DevicesTab({ margin, id }: TabContentProps) {
  return <UserDeviceList id={id} height={margin} />;
}
