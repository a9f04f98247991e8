import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import type { OrgSessionData } from "./orgSessionDocument";

const version = 1;

/** An org's session data as the device keeps it, so that the next start shows the org at once. */
type SessionCacheRecord = { ver: number; data: OrgSessionData };

const keyOf = (orgId: string) => `${StorageKeys.sessionSettings}:${orgId}`;

export const orgSessionCache = {
  version,

  read(orgId: string): OrgSessionData | undefined {
    try {
      const record = LocalStore.Instance.getObject<SessionCacheRecord>(keyOf(orgId));
      return record && record.ver >= version ? record.data : undefined;
    } catch {
      return undefined;
    }
  },

  /** The next start asks the server for every org anew. */
  clear(): void {
    LocalStore.Instance.removeAll(keyOf(""));
  },

  write(orgId: string, data: OrgSessionData): void {
    LocalStore.Instance.setObject(keyOf(orgId), { ver: version, data } satisfies SessionCacheRecord);
  },
};
