import { memo } from "react";
import { isStaff } from "../../../admin/participants/participantChanges";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import UserCard from "../../../people/relations/UserCard";
import type { UserRecord } from "../../../people/users/UserRecord";
import DraggableItem from "../../../ui/dragging/DraggableItem";

type Props = {
  participant: ProgramParticipant;
  /** Read by the card itself where it isn't given. */
  user?: UserRecord;
  /** The second line, made from the person and the participant. */
  template: string;
  data?: ProgramParticipant;
  labels?: boolean;
  takesFocus?: boolean;
  onRemove?: (participant: ProgramParticipant) => void;
};

/** A participant on a board. */
function ParticipantCard({ participant, user, template, data, labels, takesFocus, onRemove }: Props) {
  return (
    <DraggableItem
      type="user"
      id={participant}
      label={participant.displayName ?? undefined}
      takesFocus={takesFocus}
      className="participant-card"
    >
      <UserCard
        id={participant.userId ?? ""}
        user={user}
        name={participant.displayName}
        admin
        template={template}
        templateParams={data}
        labels={labels}
        color={isStaff(participant) ? "#f2fff2" : "#f2f2f2"}
        onDelete={onRemove && (() => onRemove(participant))}
      />
    </DraggableItem>
  );
}

export default memo(ParticipantCard);
