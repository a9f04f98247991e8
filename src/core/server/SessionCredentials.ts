import { Platform } from "../support/platform/Platform";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { AppContext } from "./AppContext";

/** What "/session" wants to see before it opens a session: the sign-in token that a PIN was exchanged for. */
export const SessionCredentials = {
  credentials() {
    const store = LocalStore.Instance;
    return {
      email: store.getGlobalItem(StorageKeys.emailKey),
      userId: AppContext.userId || undefined,
      password: store.getGlobalItem(StorageKeys.tokenHash),
      uid: store.getGlobalItem(StorageKeys.tokenId),
      credential: "Token",
      transport: Platform.getTransport(),
    };
  },
};

export type SessionCredentials = ReturnType<typeof SessionCredentials.credentials>;
