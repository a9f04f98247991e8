import { DispatchFeed } from "../../ui/embedded";
import type { ProgramTabProps } from "./ProgramTabs";

/** What the member wrote while the program ran. */
export default function ProgramActivityTab({ program, userId, margin }: ProgramTabProps) {
  const { startDate, duration } = program;
  return (
    <DispatchFeed
      query={`given user [${userId}], all trackers from ${startDate} to +${duration} days, desc when`}
      marginString={margin}
    />
  );
}
