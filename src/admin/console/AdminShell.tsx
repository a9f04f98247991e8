import { useEffect } from "react";
import { ChannelListService } from "../../chat/channels/ChannelListService";
import { AdminConsoleMenu } from "./AdminConsoleMenu";
import ConsoleShell from "./ConsoleShell";
// What admins change without a form goes on after a reload, whichever page is open then.
import "../../chat/members/channelMembers";
import "../../people/users/memberships";
import "../channels/ManagedChannelMemberService";
import "../orgs/useJoiningOrgs";
import "../participants/participantChanges";
import "../participants/presentCohorts";
import "../participants/programRoles";
import "../participants/ticketStates";
import "../people/adding/orgMembers";
import "../security/groupLinks";
import "../tabs/attachments/useAttachedFiles";

/** The administration console of the current org. */
export default function AdminShell({ module }: { module?: string }) {
  // Whoever comes from here may have given themselves a chat, with its people or by the rights of their groups.
  useEffect(() => () => void ChannelListService.Instance.lookAgain(), []);
  return <ConsoleShell menu={AdminConsoleMenu} target={module} />;
}
