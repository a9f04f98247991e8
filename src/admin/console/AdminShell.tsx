import { useEffect } from "react";
import { channelMembers } from "../../chat/members/channelMembers";
import { useAppContext } from "../../core/server/useSession";
import { groupMembers, labeledPeople } from "../../people/users/memberships";
import { managedMembers } from "../channels/ManagedChannelMemberService";
import { cohortPlaces, standings } from "../participants/participantChanges";
import { presentCohorts } from "../participants/presentCohorts";
import { programRoles } from "../participants/programRoles";
import { orgMembers } from "../people/adding/orgMembers";
import { groupLinks } from "../security/groupLinks";
import { AdminConsoleMenu } from "./AdminConsoleMenu";
import ConsoleShell from "./ConsoleShell";

/** What admins change without a form. It goes on after a reload, whichever page is open then. */
const pendingValues = [
  groupLinks,
  orgMembers,
  groupMembers,
  labeledPeople,
  channelMembers,
  managedMembers,
  programRoles,
  cohortPlaces,
  standings,
  presentCohorts,
];

/** The administration console of the current org. */
export default function AdminShell({ module }: { module?: string }) {
  const { orgId } = useAppContext();
  useEffect(() => {
    if (orgId) for (const values of pendingValues) values.resume();
  }, [orgId]);
  return <ConsoleShell menu={AdminConsoleMenu} target={module} />;
}
