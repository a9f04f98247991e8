import type { DeviceDescriptor } from "../support/platform/DeviceDescriptor";
import { Platform } from "../support/platform/Platform";
import { newUuid } from "../support/records/ids";
import { Renewal } from "../support/state/Renewal";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { currentSession } from "./currentSession";
import { isSamePerson, isSignedIn } from "./nextSession";
import { ProfileService } from "./ProfileService";
import { isAnswered } from "./Refusal";
import { SessionEndpoint } from "./SessionEndpoint";
import { sessionHeaders } from "./sessionHeaders";
import { ownAddress, sharedCookie } from "./sharedCookie";

/** Somebody who has left this device, with what ends their stay. Their sign-in token is no part of it. */
type Departure = {
  id: string;
  /** Their e-mail address: a cookie can name somebody else by now. */
  person?: string;
  /** Earlier versions kept all that opens a session. */
  signIn?: { email: string };
  /** The headers that name their session, where no cookie does. */
  session: Record<string, string>;
  /** It gets their messages until it is taken from them. */
  device?: DeviceDescriptor;
  /** How often the server has failed over that. */
  failures?: number;
};

/** A server that fails so often, for minutes, won't take the device back, and the session must end all the same. */
const mostFailures = 10;

const beginning = "departure:";

const keep = (departure: Departure) => LocalStore.Instance.setObject(beginning + departure.id, departure);

/** Earlier versions kept them in one list, with the person where a cookie named the session. */
const earlierList = "endedSessions";

function takeOverEarlier(): void {
  const earlier = LocalStore.Instance.getObject<Record<string, string>[]>(earlierList) ?? [];
  for (const { person, ...session } of earlier) keep({ id: newUuid(), person, session });
  LocalStore.Instance.removeObject(earlierList);
}

const reports = new Renewal(async () => {
  takeOverEarlier();
  const outcomes = await Promise.allSettled(LocalStore.Instance.keysFrom(beginning).map(report));
  const failed = outcomes.find(({ status }) => status === "rejected");
  if (failed) throw failed;
});

/** Ends when the record of a device is known that was given back before its registration was answered. */
let registered: Promise<unknown> = Promise.resolve();

async function report(key: string): Promise<void> {
  await registered;
  const departure = LocalStore.Instance.getObject<Departure>(key);
  // Another tab can have been faster.
  if (!departure) return;
  // Without a session nobody can give the device back.
  await giveDeviceBack(departure);
  await endSession(departure);
  LocalStore.Instance.removeObject(key);
}

/** People who have left, until the platform has confirmed it: whoever signs out may have no network. */
export const departures = {
  /** The person whom requests name now leaves. */
  add(): Promise<void> {
    if (isSignedIn(currentSession.state)) {
      const device = pushDevice();
      const departure = { id: newUuid(), person: ownAddress(), session: sessionHeaders(), device };
      keep(departure);
      registered = ProfileService.Instance.registration.then((recordId) => {
        if (recordId && device?.recordId === "new") keep({ ...departure, device: { ...device, recordId } });
      });
      // Whoever signs in next, also the same person, registers the device anew.
      for (const key of ["pushDeviceId", "tokenDeviceId"] as const) {
        LocalStore.Instance.removeObject(StorageKeys[key]);
      }
    }
    return reports.start();
  },

  /** Ends when the platform has been asked. What it didn't confirm is asked for again by itself. */
  report: reports.start,
};

/** This device's registration without the token by which messages reach it. */
function pushDevice(): DeviceDescriptor | undefined {
  if (Platform.notNative || !LocalStore.Instance.getGlobalItem(StorageKeys.deviceToken)) return undefined;
  return { ...Platform.deviceDescriptor(), deviceToken: "" };
}

async function giveDeviceBack(departure: Departure): Promise<void> {
  const { device, session, failures = 0 } = departure;
  if (!device || !session.Authorization || failures >= mostFailures) return;
  try {
    await SessionEndpoint.Instance.registerDevice(device, session);
  } catch (failure) {
    if (isAnswered(failure)) keep({ ...departure, failures: failures + 1 });
    throw failure;
  }
}

async function endSession({ person, signIn, session }: Departure): Promise<void> {
  if (session.Authorization) await SessionEndpoint.Instance.logout(session);
  else if (await isInCookie(person ?? signIn?.email)) await SessionEndpoint.Instance.logout();
}

/** By now, the cookie can name somebody else's session, or the person's next one. */
async function isInCookie(person = ""): Promise<boolean> {
  if (!sharedCookie.isUsed || isSignedIn(currentSession.state)) return false;
  const named = await sharedCookie.person();
  return !isSignedIn(currentSession.state) && isSamePerson(person, named?.email ?? "");
}
