import { FormattedMessage, useIntl } from "react-intl";
import type { AdminTabProps } from "../../../admin/frame/AdminTabProps";
import { cohortPlaces, entryIds, isStaff } from "../../../admin/participants/participantChanges";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import { useCohorts } from "../../../core/entities/useCohorts";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import DragScope from "../../../ui/dragging/DragScope";
import Empty from "../../../ui/loading/Empty";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import BoardColumn from "./BoardColumn";
import ParticipantCard from "./ParticipantCard";
import { peopleIn } from "./peopleIn";
import { useParticipantBoard } from "./useParticipantBoard";
import { useProgramUsers } from "./useProgramUsers";
import "./boards.css";

const memberLine =
  "{user.createdAt|date:YYYY} {user.title} {user.gender} {user.dob|age} {user.locationCountry} [{data.state}]";

/** The participants of a program by their cohorts. */
export default function CohortListTab({ view: { id: programId } }: AdminTabProps) {
  const { formatMessage } = useIntl();
  const cohorts = useCohorts(programId);
  const { participants, loaded, move, moved } = useParticipantBoard(programId, cohorts.retry);
  const userOf = useProgramUsers(programId);

  const assign = (participant: ProgramParticipant, cohortId: string) => {
    const { userId, displayName } = participant;
    if (participants.some((each) => each.userId === userId && each.cohortId === cohortId)) return;
    // Staff stay where they were, too.
    const from = isStaff(participant) ? null : participant.cohortId;
    const change = { ids: entryIds(participant, cohortId), from, to: cohortId, title: displayName ?? "" };
    void move(participant, cohortPlaces.press(change));
  };
  const clear = useStableCallback((participant: ProgramParticipant) => {
    const { cohortId, displayName } = participant;
    const change = { ids: entryIds(participant), from: cohortId, to: null, title: displayName ?? "" };
    void move(participant, cohortPlaces.press(change));
  });

  const card = (participant: ProgramParticipant) => ({
    participant,
    user: userOf(participant),
    template: isStaff(participant) ? participant.role! : memberLine,
    labels: true,
    takesFocus: participant.userId === moved,
  });
  return (
    <WhenLoaded of={loaded}>
      {() => (
        <WhenLoaded of={cohorts}>
          {(list) => {
            // Also those whose cohort was removed.
            const free = peopleIn(participants, ({ cohortId }) => !list.some(({ id }) => id === cohortId));
            return (
              <DragScope>
                <div className="board">
                  <BoardColumn
                    title={formatMessage({ id: "board.no-cohort", defaultMessage: ":: No cohort ::" })}
                    people={free}
                    card={(participant) => (
                      <ParticipantCard key={participant.userId} {...card(participant)} />
                    )}
                    moved={moved}
                  />
                  <div className="board-row">
                    {list.length === 0 && (
                      <Empty
                        icon="users"
                        title={
                          <FormattedMessage
                            id="board.no-cohorts"
                            defaultMessage={'This program has no cohorts yet. Add some under "List".'}
                          />
                        }
                      />
                    )}
                    {list.map(({ id, name }) => (
                      <BoardColumn
                        key={id}
                        title={name ?? ""}
                        people={peopleIn(participants, ({ cohortId }) => cohortId === id)}
                        card={(participant) => (
                          <ParticipantCard
                            key={participant.userId}
                            {...card(participant)}
                            data={participant}
                            onRemove={clear}
                          />
                        )}
                        moved={moved}
                        onDrop={(participant) => assign(participant, id!)}
                      />
                    ))}
                  </div>
                </div>
              </DragScope>
            );
          }}
        </WhenLoaded>
      )}
    </WhenLoaded>
  );
}
