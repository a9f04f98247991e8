import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import type { ProgramParticipantState, StateReason } from "./participantStates";

export type Participants = readonly ProgramParticipant[];
export type ParticipantChange = (participants: Participants) => Participants;

/** Trainers and observers; each of their cohorts has an entry of its own. */
export const isStaff = ({ role }: ProgramParticipant): boolean => role === "trainer" || role === "observer";

/** A member has one entry, whichever cohort it is in by now. */
function isSameEntry(one: ProgramParticipant, other: ProgramParticipant): boolean {
  return (
    one.userId === other.userId && (!isStaff(one) || (one.cohortId ?? null) === (other.cohortId ?? null))
  );
}

const changeEntry =
  (entry: ProgramParticipant, changes: Partial<ProgramParticipant>): ParticipantChange =>
  (participants) =>
    participants.map((each) => (isSameEntry(entry, each) ? { ...each, ...changes } : each));

/** Members move into the cohort. Staff stay where they were, too. */
export function intoCohort(entry: ProgramParticipant, cohortId: string): ParticipantChange {
  if (!isStaff(entry)) return changeEntry(entry, { cohortId });
  const added = { ...entry, cohortId };
  return (participants) =>
    participants.some((each) => isSameEntry(added, each)) ? participants : [...participants, added];
}

export const outOfCohort = (entry: ProgramParticipant): ParticipantChange =>
  changeEntry(entry, { cohortId: null });

export const intoState = (
  entry: ProgramParticipant,
  state: ProgramParticipantState,
  { stateDetail, comments }: StateReason = {},
): ParticipantChange =>
  changeEntry(entry, { state, stateDetail: stateDetail ?? null, comments: comments ?? null });

/** Those whom a column shows: everybody once, by name. */
export function peopleIn(
  participants: Participants,
  belongs: (participant: ProgramParticipant) => boolean,
): ProgramParticipant[] {
  const byUser = new Map<string | null, ProgramParticipant>();
  for (const entry of participants) {
    if (belongs(entry) && !byUser.has(entry.userId)) byUser.set(entry.userId, entry);
  }
  const nameOf = ({ displayName }: ProgramParticipant) => displayName ?? "";
  return [...byUser.values()].sort((one, other) => nameOf(one).localeCompare(nameOf(other)));
}
