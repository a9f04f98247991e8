import { DispatchFeed } from "../../ui/embedded";
import type { ProgramTabProps } from "./ProgramTabs";

/** What the member wrote since the program began. It would be buried under what is planned for the days to come. */
export default function ProgramActivityTab({ program, meta, userId, margin }: ProgramTabProps) {
  const { startDate, duration } = program;
  const daysSoFar = Math.min(Math.max(meta.todayIs - 1, 0), duration ?? 0);
  return (
    <DispatchFeed
      query={`given user [${userId}], all trackers from ${startDate} to +${daysSoFar} days desc when`}
      origin={`${userId} ${program.id}`}
      marginString={margin}
    />
  );
}
