/*
 * Lays out the opened dispatch from top to bottom, with each part drawing from the same record.
 * The state kept here only ties neighbours together: the tracker values let the attachments in,
 * and the comment button of the icon bar moves the cursor to the field at the end.
 */
import { useState } from "react";
import TrackerValuesView from "../../dispatch/display/TrackerValuesView";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { Tracker } from "../../dispatch/trackers/Tracker";
import DispatchFullBody from "../cards/DispatchFullBody";
import DispatchIconBar from "../cards/DispatchIconBar";
import LikedByLine from "../cards/LikedByLine";
import ContentReopenButton from "./ContentReopenButton";
import DispatchAttachmentList from "./DispatchAttachmentList";
import DispatchCommentsBlock from "./DispatchCommentsBlock";
import DispatchParticipantsBlock from "./DispatchParticipantsBlock";
import TaskResponseList from "./TaskResponseList";
import TaskResponseView from "./TaskResponseView";

type Props = {
  dispatch: Dispatch;
  isCommenting?: boolean;
  onTracker: (tracker: Tracker) => void;
};

/** The dispatch itself: what was written, entered and attached, and what readers did with it. */
export default function DispatchCorePanel({ dispatch, isCommenting, onTracker }: Props) {
  // The attachments stand below the tracker values and would be pushed down by values that come
  // later, so they wait for the ready call.
  const [isReady, setReady] = useState(false);
  // A count and not a flag, since a second press must be a change again. Opened for a comment it
  // begins at 1, and the next presses make it 2 and 3.
  const [asked, focusComment] = useState(isCommenting ? 1 : 0);
  return (
    <>
      <ContentReopenButton dispatch={dispatch} />
      <TaskResponseView dispatch={dispatch} />
      <DispatchFullBody dispatch={dispatch} showTrackers={false} />
      <TrackerValuesView dispatch={dispatch} ready={() => setReady(true)} onTracker={onTracker} />
      {isReady && <DispatchAttachmentList dispatch={dispatch} />}
      <TaskResponseList dispatch={dispatch} />
      <DispatchIconBar dispatch={dispatch} dateFormat="LL" onComment={() => focusComment(asked + 1)} />
      <LikedByLine dispatch={dispatch} variant="profile" />
      <DispatchParticipantsBlock dispatch={dispatch} />
      <DispatchCommentsBlock dispatch={dispatch} focus={asked} />
    </>
  );
}
