import { PendingValues } from "../../core/saving/PendingValues";
import { SessionService } from "../../core/server/SessionService";
import { useSession } from "../../core/server/useSession";
import { Log } from "../../core/support/Log";
import { Role } from "../../core/support/records/Role";
import { useStore } from "../../core/support/state/Store";
import { notices } from "../../ui/notices/notices";
import { OrgMemberModel } from "./OrgMemberModel";

const isMember = (id: string) => SessionService.Instance.getOrgList().some((org) => org.id === id);

/** Which orgs the admin belongs to. */
const joinedOrgs = new PendingValues<boolean, readonly [orgId: string]>({
  name: "joined orgs",
  async read([orgId]) {
    await SessionService.Instance.reloadOrgs();
    return isMember(orgId);
  },
  async write([orgId], _value, _now, visit) {
    await visit.of(OrgMemberModel.Instance).addOrgMember(orgId, visit.person, Role.Admin);
    await SessionService.Instance.reloadOrgs().catch(Log.error);
  },
  tell: (failure) =>
    notices.fail(failure, { id: "admin.orgs.not-joined", defaultMessage: "Unable to join org" }),
});

/** Which orgs the admin belongs to, and the way into further ones. */
export function useJoiningOrgs() {
  useSession();
  useStore(joinedOrgs);
  const joined = (id: string) => joinedOrgs.since(0, [id]);
  return {
    // Whoever has just joined may be missing in the list for a moment.
    isMember: (id: string) => isMember(id) || (joined(id)?.value === true && !joined(id)?.isChanging),
    isJoining: (id: string) => joined(id)?.isChanging ?? false,
    join: (id: string) => joinedOrgs.press({ ids: [id], from: false, to: true }),
  };
}
