import { Renewal } from "../support/state/Renewal";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { currentSession } from "./currentSession";
import { isSamePerson } from "./nextSession";
import { SessionEndpoint } from "./SessionEndpoint";
import { sessionHeaders } from "./sessionHeaders";
import { sharedCookie } from "./sharedCookie";

/** The headers that name a session. Where a cookie does, only its person is known. */
type EndedSession = { person?: string; Authorization?: string; "Refresh-Token"?: string };

/** The session is over, whether by this request or before. */
const ended = [401, 404];

const waiting = () => LocalStore.Instance.getObject<EndedSession[]>(StorageKeys.endedSessions) ?? [];

const reports = new Renewal(async () => {
  for (let [session] = waiting(); session; [session] = waiting()) {
    await end(session);
    const left = waiting().slice(1);
    if (left.length > 0) LocalStore.Instance.setObject(StorageKeys.endedSessions, left);
    else LocalStore.Instance.removeObject(StorageKeys.endedSessions);
  }
});

/** Sessions that a person has left, until the server has ended them: whoever signs out may have no network. */
export const endedSessions = {
  /** The one that requests carry now. */
  add(): Promise<void> {
    const { person } = currentSession.state;
    const session = sharedCookie.isUsed ? { person } : sessionHeaders();
    LocalStore.Instance.setObject(StorageKeys.endedSessions, [...waiting(), session]);
    return reports.start();
  },

  /** Ends when the server has been asked. What it didn't do is asked for again by itself. */
  report: reports.start,

  /** For a cookie that names the next session: nothing names these any more. */
  drop(): void {
    LocalStore.Instance.removeObject(StorageKeys.endedSessions);
  },
};

async function end({ person, ...headers }: EndedSession): Promise<void> {
  if (person && !(await isNamed(person))) return;
  const { ok, status } = await SessionEndpoint.Instance.logout(headers);
  if (!ok && !ended.includes(status)) throw new Error(`The session was not ended: ${status}`);
}

/** By now, the cookie can name somebody else's session, or the person's next one. */
async function isNamed(person: string): Promise<boolean> {
  const named = await sharedCookie.person();
  return waiting().length > 0 && isSamePerson(person, named ?? "");
}
