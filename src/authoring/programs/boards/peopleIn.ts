import type { ProgramParticipant } from "../../../core/entities/ParticipantService";

/** Those whom a column shows: everybody once, by name. */
export function peopleIn(
  participants: readonly ProgramParticipant[],
  belongs: (participant: ProgramParticipant) => boolean,
): ProgramParticipant[] {
  const byUser = new Map<string | null, ProgramParticipant>();
  for (const entry of participants) {
    if (belongs(entry) && !byUser.has(entry.userId)) byUser.set(entry.userId, entry);
  }
  const nameOf = ({ displayName }: ProgramParticipant) => displayName ?? "";
  return [...byUser.values()].sort((one, other) => nameOf(one).localeCompare(nameOf(other)));
}
