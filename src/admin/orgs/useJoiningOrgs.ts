import { useState } from "react";
import { ensureThere } from "../../core/saving/ensure";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { useSession } from "../../core/server/useSession";
import { Role } from "../../core/support/records/Role";
import { notices } from "../../ui/notices/notices";
import { OrgMemberModel } from "./OrgMemberModel";

/** Which orgs the admin belongs to, and the way into further ones. */
export function useJoiningOrgs() {
  const memberOf = new Set(
    useSession()
      .getOrgList()
      .map(({ id }) => id),
  );
  const [joining, setJoining] = useState<readonly string[]>([]);

  const join = async (orgId: string) => {
    setJoining((ids) => [...ids, orgId]);
    try {
      const session = SessionService.Instance;
      await ensureThere(
        () => OrgMemberModel.Instance.addOrgMember(orgId, AppContext.profile.id!, Role.Admin),
        async () => {
          await session.reloadOrgs();
          return session.getOrgList().some(({ id }) => id === orgId);
        },
      );
      await session.reloadOrgs();
    } catch (failure) {
      notices.fail(failure, { id: "admin.orgs.not-joined", defaultMessage: "Unable to join org" });
    }
    setJoining((ids) => ids.filter((id) => id !== orgId));
  };

  return {
    isMember: (id: string) => memberOf.has(id),
    isJoining: (id: string) => joining.includes(id),
    join,
  };
}
