import type { DeviceDescriptor } from "../support/platform/DeviceDescriptor";
import { Platform } from "../support/platform/Platform";
import { newUuid } from "../support/records/ids";
import { Renewal } from "../support/state/Renewal";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { currentSession } from "./currentSession";
import { isSamePerson, isSignedIn } from "./nextSession";
import { ProfileService } from "./ProfileService";
import { SessionCredentials } from "./SessionCredentials";
import { SessionEndpoint } from "./SessionEndpoint";
import { sessionHeaders } from "./sessionHeaders";
import { sharedCookie } from "./sharedCookie";

/** Somebody who has left this device, with all that ends their stay. */
type Departure = {
  id: string;
  /** The headers that name their session, where no cookie does. */
  session: Record<string, string>;
  /** Opens another session where theirs has expired, or the cookie names somebody else's by now. */
  signIn: SessionCredentials;
  /** It gets their messages until it is taken from them. */
  device?: DeviceDescriptor;
};

/** What the platform has to confirm, in this order: without a session nobody can give the device back. */
const steps = [giveDeviceBack, endSession];

const beginning = "departure:";

const keep = (departure: Departure) => LocalStore.Instance.setObject(beginning + departure.id, departure);

/** Earlier versions kept them in one list, with the person where a cookie named the session. */
const earlierList = "endedSessions";

function takeOverEarlier(): void {
  const earlier = LocalStore.Instance.getObject<Record<string, string>[]>(earlierList) ?? [];
  for (const { person: email = "", ...session } of earlier) {
    const signIn = { ...SessionCredentials.credentials(), email, userId: undefined, password: "", uid: "" };
    keep({ id: newUuid(), session, signIn });
  }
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
  for (const step of steps) await step(departure);
  LocalStore.Instance.removeObject(key);
}

/** People who have left, until the platform has confirmed it: whoever signs out may have no network. */
export const departures = {
  /** The person whom requests name now leaves. */
  add(): Promise<void> {
    if (isSignedIn(currentSession.state)) {
      const signIn = SessionCredentials.credentials();
      const device = pushDevice();
      const departure = { id: newUuid(), session: sessionHeaders(), signIn, device };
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
  const { device } = departure;
  if (!device) return;
  await inTheirName(departure, (session) => SessionEndpoint.Instance.registerDevice(device, session));
}

async function endSession(departure: Departure): Promise<void> {
  if (await isInCookie(departure)) await SessionEndpoint.Instance.logout();
  else await inTheirName(departure, (session) => SessionEndpoint.Instance.logout(session));
}

/** By now, the cookie can name somebody else's session, or the person's next one. */
async function isInCookie({ signIn }: Departure): Promise<boolean> {
  if (!sharedCookie.isUsed || isSignedIn(currentSession.state)) return false;
  const named = await sharedCookie.person();
  return !isSignedIn(currentSession.state) && isSamePerson(signIn.email, named ?? "");
}

async function inTheirName(
  departure: Departure,
  ask: (session: Record<string, string>) => Promise<boolean>,
): Promise<void> {
  const { session, signIn } = departure;
  if (session.Authorization && (await ask(session))) return;
  const another = await SessionEndpoint.Instance.openAside(signIn);
  // Without one, the platform has ended the sign-in with all that it opened.
  if (!another) return;
  // This session has to be ended, too.
  departure.session = another;
  keep(departure);
  await ask(another);
}
