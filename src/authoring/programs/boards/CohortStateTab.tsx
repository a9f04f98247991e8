import { useState } from "react";
import { useIntl } from "react-intl";
import type { AdminTabProps } from "../../../admin/frame/AdminTabProps";
import {
  entryIds,
  isStaff,
  type Standing,
  standingOf,
  standings,
} from "../../../admin/participants/participantChanges";
import {
  type LeavingStateName,
  leavingStates,
  type StateReason,
  stateOf,
  stateTitle,
} from "../../../admin/participants/participantStates";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import DragScope from "../../../ui/dragging/DragScope";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import BoardColumn from "./BoardColumn";
import ParticipantCard from "./ParticipantCard";
import ParticipantStateDialog from "./ParticipantStateDialog";
import { peopleIn } from "./peopleIn";
import { useParticipantBoard } from "./useParticipantBoard";
import { useProgramUsers } from "./useProgramUsers";
import "./boards.css";

const memberLine = "{user.gender} {user.dob|age}";

/** The participants of a program by what became of them. */
export default function CohortStateTab({ view: { id: programId } }: AdminTabProps) {
  const { formatMessage } = useIntl();
  const { participants, loaded, move, moved } = useParticipantBoard(programId);
  const userOf = useProgramUsers(programId);
  const [leaving, setLeaving] = useState<{ participant: ProgramParticipant; state: LeavingStateName }>();

  const leave = (participant: ProgramParticipant, state: LeavingStateName) => {
    if (stateOf(participant) !== state) setLeaving({ participant, state });
  };
  const changeOf = (participant: ProgramParticipant, standing: Standing) => ({
    ids: entryIds(participant),
    from: standingOf(stateOf(participant), participant),
    to: standing,
    title: participant.displayName ?? "",
  });
  const save = async (reason: StateReason) => {
    const { participant, state } = leaving!;
    const isDecided = await standings.change(changeOf(participant, standingOf(state, reason)));
    if (isDecided) {
      // An open dialog would take the focus from the moved card.
      setLeaving(undefined);
      void move(participant, Promise.resolve(true));
    }
    return isDecided;
  };
  const takeBack = useStableCallback(
    (participant: ProgramParticipant) =>
      void move(participant, standings.press(changeOf(participant, standingOf("active")))),
  );

  const active = participants.filter((participant) => stateOf(participant) === "active");
  const card = (participant: ProgramParticipant, rest: string) => ({
    participant,
    user: userOf(participant),
    template: `${isStaff(participant) ? participant.role : memberLine} ${rest}`,
    data: participant,
    takesFocus: participant.userId === moved,
  });
  return (
    <WhenLoaded of={loaded}>
      {() => (
        <DragScope>
          <div className="board">
            <BoardColumn
              title={formatMessage(stateTitle("active"))}
              count={active.length}
              people={peopleIn(active, (participant) => !isStaff(participant))}
              card={(participant) => (
                <ParticipantCard
                  key={participant.userId}
                  {...card(participant, `${participant.state ? "{data.state}" : "active"} {data.comments}`)}
                />
              )}
              moved={moved}
            />
            <div className="board-row">
              {leavingStates.map((state) => (
                <BoardColumn
                  key={state}
                  title={formatMessage(stateTitle(state))}
                  people={peopleIn(participants, (participant) => stateOf(participant) === state)}
                  card={(participant) => (
                    <ParticipantCard
                      key={participant.userId}
                      {...card(participant, "{data.state} {data.stateDetail} {data.comments}")}
                      onRemove={takeBack}
                    />
                  )}
                  moved={moved}
                  onDrop={(participant) => leave(participant, state)}
                />
              ))}
            </div>
          </div>
          {leaving && (
            <ParticipantStateDialog
              user={leaving.participant}
              cohortState={leaving.state}
              save={save}
              onClose={() => setLeaving(undefined)}
            />
          )}
        </DragScope>
      )}
    </WhenLoaded>
  );
}
