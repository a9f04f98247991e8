import { useState } from "react";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchService } from "../../dispatch/service/DispatchService";
import DispatchSourceHOC from "../../dispatch/service/DispatchSourceHOC";
import ScrollArea from "../../ui/components/ScrollArea";
import WeeklyPhotoPanels from "../photos/WeeklyPhotoPanels";
import type { ProgramTabProps } from "./ProgramTabs";

const tracker = "weeklyPhoto";

export default function ProgramPhotosTab({ program, meta, margin }: ProgramTabProps) {
  const [photos, setPhotos] = useState<Dispatch[]>([]);
  const span = `from ${program.startDate} to +${program.duration} days`;
  return (
    <ScrollArea margin={margin}>
      <DispatchSourceHOC
        id="photos"
        query={`current user, given trackers [${tracker}] ${span}`}
        onData={(list) => setPhotos(DispatchService.sortBy(list, "when", "asc"))}
      />
      <WeeklyPhotoPanels program={program} meta={meta} ls={photos} tracker={tracker} />
    </ScrollArea>
  );
}
