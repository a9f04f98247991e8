import { useMemo } from "react";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import type { UserRecord } from "../../../people/users/UserRecord";
import { usePeople } from "../../../people/users/usePeople";

type UserOf = (participant: ProgramParticipant) => UserRecord;

/** What admins know of a program's people, read for all at once. Without it, cards show their names. */
export function useProgramUsers(programId: string): UserOf {
  const query = `given programs[${programId}] status=any`;
  const { data: users } = usePeople({ query, admin: true });
  return useMemo(() => {
    const known = new Map(users?.map((user) => [user.id, user]));
    const named = new Map<string, UserRecord>();
    return ({ userId, displayName, firstName, lastName }) => {
      const id = userId ?? "";
      const user = known.get(id) ??
        named.get(id) ?? { id, name: displayName, first: firstName, last: lastName };
      named.set(id, user);
      return user;
    };
  }, [users]);
}
