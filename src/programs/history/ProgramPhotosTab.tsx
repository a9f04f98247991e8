import { useDispatches } from "../../dispatch/service/useDispatches";
import ScrollArea from "../../ui/layout/ScrollArea";
import WeeklyPhotoPanels from "../photos/WeeklyPhotoPanels";
import type { ProgramTabProps } from "./ProgramTabs";

const tracker = "weeklyPhoto";

export default function ProgramPhotosTab({ program, meta, margin }: ProgramTabProps) {
  const span = `from ${program.startDate} to +${program.duration} days`;
  const photos = useDispatches({ query: `current user, given trackers [${tracker}] ${span}` });
  return (
    <ScrollArea margin={margin}>
      <WeeklyPhotoPanels program={program} meta={meta} photos={photos} tracker={tracker} />
    </ScrollArea>
  );
}
