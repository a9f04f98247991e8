/*
 * Warns when groups that may create entries with a tracker may not create them in the one swimlane
 * it is set to. The component takes the lane's handle from the entry, and readShutOut fetches
 * lanes, groups and rights to find the groups concerned. While there is no result, or no such
 * group, nothing is rendered.
 */
import { Alert } from "@mui/material";
import { FormattedList, FormattedMessage } from "react-intl";
import { GroupLinkService } from "../../../admin/security/GroupLinkService";
import { GroupService } from "../../../core/entities/GroupService";
import { SwimlaneService } from "../../../core/entities/SwimlaneService";
import { Visit } from "../../../core/server/Visit";
import { useLatest } from "../../../core/support/state/useLatest";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import type { EntryNoteProps } from "../BuilderSection";

/** Names the groups that may use a tracker, but not write into the swimlane that its entries go to. */
export default function LaneRightsNote({ entry, parentId }: EntryNoteProps) {
  const { swimlaneSelection, swimlaneApply } = (entry ?? {}) as TrackerOptions;
  // Only "selected" fixes one swimlane; otherwise the handle stays undefined and nothing is
  // fetched.
  const handle = swimlaneSelection === "selected" ? swimlaneApply : undefined;
  const { data } = useLatest(() => (handle ? readShutOut(parentId, handle) : undefined), [parentId, handle]);
  if (!data?.groups.length) return null;
  return (
    <Alert severity="warning">
      <FormattedMessage
        id="builder.lane-closed"
        defaultMessage="{groups} can’t post with this tracker: they may not write into “{lane}”. The page “Security” lets them, under “Swimlane post”."
        values={{ groups: <FormattedList value={data.groups} />, lane: data.lane }}
      />
    </Alert>
  );
}

async function readShutOut(trackerId: string, handle: string) {
  const rights = Visit.now().of(GroupLinkService.Instance);
  const [swimlanes, groups] = await Promise.all([
    SwimlaneService.Instance.listFetch(),
    GroupService.Instance.listFetch(),
  ]);
  // The tracker keeps the lane's handle, but the rights are asked for by id. An unknown handle
  // ends here without a warning.
  const lane = swimlanes.data.swimlanes?.find((each) => each.handle === handle);
  if (!lane?.id) return undefined;
  const [users, writers] = await Promise.all([
    rights.groupsOf("tracker-create", trackerId),
    rights.groupsOf("swimlane-create", lane.id),
  ]);
  // If groups 1 and 2 may use the tracker and only 2 may write into the lane, group 1 is named.
  const shutOut = groups.data.groups?.filter(({ id }) => users.includes(id!) && !writers.includes(id!)) ?? [];
  return { lane: lane.name, groups: shutOut.map(({ name }) => name) };
}
