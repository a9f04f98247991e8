import type { Changes } from "../../../core/saving/mergeFields";
import { PendingValues } from "../../../core/saving/PendingValues";
import { saveChanges } from "../../../core/saving/saveChanges";
import { isAnswered } from "../../../core/server/Refusal";
import type { Visit } from "../../../core/server/Visit";
import { EntityStatus } from "../../../core/support/records/EntityStatus";
import { Role } from "../../../core/support/records/Role";
import { AdminUserService } from "../../../people/users/AdminUserService";
import { notices } from "../../../ui/notices/notices";
import { fetchEntity, placeOf } from "../../frame/AdminEntity";
import { UserFinderService } from "./UserFinderService";

const readMember = (userId: string, visit: Visit) => fetchEntity(visit.of(AdminUserService.Instance), userId);

/** What the org keeps of a member. */
export const saveMember = (userId: string, change: Changes, visit: Visit) =>
  saveChanges(change, placeOf(visit.of(AdminUserService.Instance), userId, { fields: [] }));

/** Who belongs to the org. */
export const orgMembers = new PendingValues<boolean, readonly [userId: string]>({
  name: "members",
  read: async ([userId], visit) => (await readMember(userId, visit))?.status === EntityStatus.Active,
  async write([userId], _value, _now, visit) {
    // Of people outside the org, a platform may tell nothing, refuse to, or tell all but a status.
    const former = await readMember(userId, visit).catch((failure) => {
      if (!isAnswered(failure)) throw failure;
    });
    if (!former?.status) return visit.of(UserFinderService.Instance).addMember(userId);
    // Somebody else was faster, and may have given them a role.
    if (former.status === EntityStatus.Active) return undefined;
    // Whoever was an admin here before becomes one again only when somebody decides it.
    return saveMember(
      userId,
      { changes: { status: EntityStatus.Active, role: Role.User }, from: former },
      visit,
    );
  },
  tell: (failure, email) =>
    notices.fail(failure, {
      id: "admin.user.not-created",
      defaultMessage: "Error adding {email}",
      values: { email },
    }),
});
