import ScrollArea from "../../ui/layout/ScrollArea";
import ProgramTicketList from "./ProgramTicketList";
import type { TabContentProps } from "./TabContentProps";

export default function ProgramTicketsTab({ margin, id }: TabContentProps) {
  return (
    <ScrollArea margin={margin}>
      <ProgramTicketList userId={id} />
    </ScrollArea>
  );
}
