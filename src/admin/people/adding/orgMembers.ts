import { PendingValues } from "../../../core/saving/PendingValues";
import { saveChanges } from "../../../core/saving/saveChanges";
import type { Visit } from "../../../core/server/Visit";
import { EntityStatus } from "../../../core/support/records/EntityStatus";
import { Role } from "../../../core/support/records/Role";
import { AdminUserService } from "../../../people/users/AdminUserService";
import { notices } from "../../../ui/notices/notices";
import { fetchEntity, placeOf } from "../../frame/AdminEntity";
import { UserFinderService } from "./UserFinderService";

const readMember = (userId: string, visit: Visit) => fetchEntity(visit.of(AdminUserService.Instance), userId);

/** Who belongs to the org. */
export const orgMembers = new PendingValues<boolean, readonly [userId: string]>({
  name: "members",
  read: async ([userId], visit) => (await readMember(userId, visit))?.status === EntityStatus.Active,
  async write([userId], _value, _now, visit) {
    const former = await readMember(userId, visit);
    if (!former) return visit.of(UserFinderService.Instance).addMember(userId);
    // Somebody else was faster, and may have given them a role.
    if (former.status === EntityStatus.Active) return undefined;
    // Whoever was an admin here before becomes one again only when somebody decides it.
    const change = { changes: { status: EntityStatus.Active, role: Role.User }, from: former };
    return saveChanges(change, placeOf(visit.of(AdminUserService.Instance), userId, { fields: [] }));
  },
  tell: (failure, email) =>
    notices.fail(failure, {
      id: "admin.user.not-created",
      defaultMessage: "Error adding {email}",
      values: { email },
    }),
});
