import { accepted } from "../../core/server/accepted";
import type { Reply } from "../../core/server/GraphClient";
import { signedOut } from "../../core/server/sessionEvents";

const deleted = new Set<string>();
signedOut.listen(() => deleted.clear());

/** Messages deleted on this device: a list that the server made before still has them. */
export const DeletedPackets = {
  isDeleted: (id: string): boolean => deleted.has(id),

  /** Only what the server deleted stays hidden. */
  async during(id: string, deletion: Promise<Reply<object | null>>): Promise<void> {
    deleted.add(id);
    try {
      if (!accepted(await deletion)) throw new Error("The server refused to delete the message");
    } catch (failure) {
      deleted.delete(id);
      throw failure;
    }
  },
};
