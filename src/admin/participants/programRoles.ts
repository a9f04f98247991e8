import { ParticipantService } from "../../core/entities/ParticipantService";
import { PendingValues } from "../../core/saving/PendingValues";
import { tellUnsaved } from "../../ui/notices/tellUnsaved";

/** As what people take part in programs; nothing for those who don't. */
export const programRoles = new PendingValues<string | null, readonly [userId: string, programId: string]>({
  name: "roles in programs",
  read: async (ids) => (await ParticipantService.Instance.entriesOf(...ids))[0]?.role ?? null,
  write([userId, programId], role) {
    const service = ParticipantService.Instance;
    return role ? service.addUser(userId, programId, role) : service.removeUser(userId, programId);
  },
  tell: tellUnsaved,
});
