import { LocalStore } from "../support/LocalStore";
import { StorageKeys } from "../support/StorageKeys";
import { SessionEndpoint } from "./SessionEndpoint";

/** The headers that name a session; none where a cookie does. */
type SessionHeaders = Record<string, string>;

let reporting: Promise<void> | undefined;

const waiting = () => LocalStore.Instance.getObject<SessionHeaders[]>(StorageKeys.endedSessions) ?? [];

/** Sessions that a person has left, until the server knows: whoever signs out may have no network. */
export const endedSessions = {
  add(headers: SessionHeaders): void {
    LocalStore.Instance.setObject(StorageKeys.endedSessions, [...waiting(), headers]);
  },

  /** Rejects when the server can't be reached. `SessionOwner` tries again when the line is back. */
  report(): Promise<void> {
    reporting ??= reportAll().finally(() => {
      reporting = undefined;
    });
    return reporting;
  },
};

async function reportAll(): Promise<void> {
  for (let [headers] = waiting(); headers; [headers] = waiting()) {
    await SessionEndpoint.Instance.logout(headers);
    const left = waiting().slice(1);
    if (left.length > 0) LocalStore.Instance.setObject(StorageKeys.endedSessions, left);
    else LocalStore.Instance.removeObject(StorageKeys.endedSessions);
  }
}
