import { ParticipantService } from "../../core/entities/ParticipantService";
import { PendingValues } from "../../core/saving/PendingValues";
import { tellUnsaved } from "../../ui/notices/tellUnsaved";

/** As what people take part in programs; nothing for those who don't. */
export const programRoles = new PendingValues<string | null, readonly [userId: string, programId: string]>({
  name: "roles in programs",
  read: async (ids, visit) =>
    (await visit.of(ParticipantService.Instance).entriesOf(...ids))[0]?.role ?? null,
  write([userId, programId], role, _now, visit) {
    const service = visit.of(ParticipantService.Instance);
    return role ? service.addUser(userId, programId, role) : service.removeUser(userId, programId);
  },
  tell: tellUnsaved,
});
