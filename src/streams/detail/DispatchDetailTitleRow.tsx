/*
 * Heads the opened dispatch with a face or icon, the title and the tracker's badge. The face leads
 * to the profile; a dispatch without a userId shows its swimlane's icon, which can't be pressed.
 */
import { Dispatch } from "../../dispatch/record/Dispatch";
import type { Tracker } from "../../dispatch/trackers/Tracker";
import UserAvatar from "../../ui/avatars/UserAvatar";
import Icon from "../../ui/icons/Icon";
import { classNames } from "../../ui/layout/classNames";
import DispatchTitleLine from "../cards/DispatchTitleLine";
import TrackerBadge from "./TrackerBadge";

type Props = { dispatch: Dispatch; tracker?: Tracker; onProfile: () => void };

/** Whose the opened dispatch is, and what it is. Trackers can leave it out. */
export default function DispatchDetailTitleRow({ dispatch, tracker, onProfile }: Props) {
  // Only an explicit false hides the row. The options come from the dispatch, so this doesn't wait
  // for `tracker`.
  if (Dispatch.trackerOptions(dispatch)?.header?.open === false) return null;
  return (
    <div className={classNames("detail-title", !dispatch.userId && "of-swimlane")}>
      {dispatch.userId ? (
        <UserAvatar id={dispatch.userId} size={46} onClick={onProfile} />
      ) : (
        <Icon icon={dispatch.swimlaneIcon} style={Icon.defaultHeight} />
      )}
      <DispatchTitleLine dispatch={dispatch} variant="split" />
      <TrackerBadge dispatch={dispatch} tracker={tracker} />
    </div>
  );
}
