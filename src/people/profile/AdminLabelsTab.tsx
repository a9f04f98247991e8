import ScrollArea from "../../ui/layout/ScrollArea";
import type { TabContentProps } from "./TabContentProps";
import UserLabelMembership from "./UserLabelMembership";

export default function AdminLabelsTab({ margin, id }: TabContentProps) {
  return (
    <ScrollArea margin={margin}>
      <UserLabelMembership id={id} />
    </ScrollArea>
  );
}
