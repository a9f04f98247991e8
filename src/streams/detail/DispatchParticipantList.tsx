import type { Dispatch } from "../../dispatch/record/Dispatch";
import { useDispatchChanges } from "../cards/useDispatchChanges";
import DispatchActionEventRow from "./DispatchActionEventRow";
import { participantsOf } from "./participants";

type DispatchParticipantListProps = {
  dispatch: Dispatch;
  onRemove?: (userId: string, role: string) => void;
};

export default function DispatchParticipantList({ dispatch, onRemove }: DispatchParticipantListProps) {
  useDispatchChanges(dispatch.id);
  return participantsOf(dispatch).map(({ userId, event }) => {
    if (!userId || !event) return null;
    return (
      <DispatchActionEventRow
        key={`${event} ${userId}`}
        userId={userId}
        payload={event}
        onRemove={onRemove && (() => onRemove(userId, event))}
      />
    );
  });
}
