import { signedOut } from "../../core/server/sessionEvents";

const archived = new Set<string>();
signedOut.listen(() => archived.clear());

/** People taken off the contacts on this device: the lists hide them before the server's list does. */
export const archivedContacts = {
  has: (peerId?: string): boolean => archived.has(peerId ?? ""),
  add: (peerId: string): void => void archived.add(peerId),
  remove: (peerId: string): void => void archived.delete(peerId),
};
