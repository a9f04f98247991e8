import { PendingValues } from "../../../core/saving/PendingValues";
import { saveChanges } from "../../../core/saving/saveChanges";
import { EntityStatus } from "../../../core/support/records/EntityStatus";
import { AdminUserService } from "../../../people/users/AdminUserService";
import { notices } from "../../../ui/notices/notices";
import { fetchEntity, placeOf } from "../../frame/AdminEntity";
import { UserFinderService } from "./UserFinderService";

const readMember = (userId: string) => fetchEntity(AdminUserService.Instance, userId);

/** Who belongs to the org. */
export const orgMembers = new PendingValues<boolean, readonly [userId: string]>({
  name: "members",
  read: async ([userId]) => (await readMember(userId))?.status === EntityStatus.Active,
  async write([userId]) {
    const former = await readMember(userId);
    if (!former) return UserFinderService.Instance.addMember(userId);
    // Whoever was let out comes back with the role that they had.
    const change = { changes: { status: EntityStatus.Active }, from: { status: former.status } };
    return saveChanges(change, placeOf(AdminUserService.Instance, userId, { fields: [] }));
  },
  tell: (failure, email) =>
    notices.fail(failure, {
      id: "admin.user.not-created",
      defaultMessage: "Error adding {email}",
      values: { email },
    }),
});
