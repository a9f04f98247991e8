import { useMemo } from "react";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import type { UserRecord } from "../../../people/users/UserRecord";
import { usePeople } from "../../../people/users/usePeople";

type UserOf = (participant: ProgramParticipant) => UserRecord | undefined;

/**
 * What admins know of a program's people, read for all at once. Until it is there, cards show their names. Whoever isn't
 * among them, such as somebody who joined since, is read by their own card.
 */
export function useProgramUsers(programId: string): UserOf {
  const query = `given programs[${programId}] status=any`;
  const { data: users, isComplete } = usePeople({ query, admin: true });
  return useMemo(() => {
    const known = new Map(users?.map((user) => [user.id, user]));
    const named = new Map<string, UserRecord>();
    return ({ userId, displayName, firstName, lastName }) => {
      const id = userId ?? "";
      if (isComplete) return known.get(id);
      const user = known.get(id) ??
        named.get(id) ?? { id, name: displayName, first: firstName, last: lastName };
      named.set(id, user);
      return user;
    };
  }, [users, isComplete]);
}
