import type { DeviceDescriptor } from "../support/platform/DeviceDescriptor";
import { Platform } from "../support/platform/Platform";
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

type SessionHeaders = { Authorization?: string; "Refresh-Token"?: string };

/** Somebody who has left this device, with all that ends their stay. The headers name their session. */
type Departure = SessionHeaders & {
  /** Their e-mail address, where a cookie named the session. */
  person?: string;
  /** Opens another session where theirs has expired, or the cookie names somebody else's by now. */
  signIn?: SessionCredentials;
  /** It gets their messages until it is taken from them. */
  device?: DeviceDescriptor;
};

/** What the platform has to confirm, in this order: without a session nobody can give the device back. */
const steps = [giveDeviceBack, endCookieSession, endSession];

const waiting = () => LocalStore.Instance.getObject<Departure[]>(StorageKeys.endedSessions) ?? [];

function keep(departures: readonly Departure[]): void {
  if (departures.length > 0) LocalStore.Instance.setObject(StorageKeys.endedSessions, departures);
  else LocalStore.Instance.removeObject(StorageKeys.endedSessions);
}

/** Other tabs may have added to the list, or taken from it. */
function replace(departure: Departure, next: readonly Departure[]): void {
  const known = JSON.stringify(departure);
  keep(waiting().flatMap((other) => (JSON.stringify(other) === known ? next : other)));
}

const reports = new Renewal(async () => {
  let failure: unknown;
  for (const departure of waiting()) {
    try {
      for (const step of steps) await step(departure);
      replace(departure, []);
    } catch (reason) {
      failure = reason;
    }
  }
  if (failure) throw failure;
});

/** People who have left, until the platform has confirmed it: whoever signs out may have no network. */
export const departures = {
  /** The person whom requests name now leaves. */
  add(): Promise<void> {
    const { state } = currentSession;
    if (!isSignedIn(state)) return reports.start();
    const departure: Departure = {
      ...sessionHeaders(),
      person: sharedCookie.isUsed ? state.person : undefined,
      signIn: { ...SessionCredentials.credentials(), transport: "headers" },
      device: pushDevice(),
    };
    keep([...waiting(), departure]);
    // Whoever signs in next, also the same person, registers the device anew.
    for (const key of ["pushDeviceId", "tokenDeviceId"] as const) {
      LocalStore.Instance.removeObject(StorageKeys[key]);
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
  await ProfileService.Instance.registration;
  await inTheirName(departure, (headers) => SessionEndpoint.Instance.registerDevice(device, headers));
}

/** By now, the cookie can name somebody else's session, or the person's next one. */
async function endCookieSession({ person }: Departure): Promise<void> {
  if (!person || isSignedIn(currentSession.state)) return;
  const named = await sharedCookie.person();
  if (!isSignedIn(currentSession.state) && isSamePerson(person, named ?? "")) {
    check(await SessionEndpoint.Instance.logout());
  }
}

function endSession(departure: Departure): Promise<void> {
  return inTheirName(departure, (headers) => SessionEndpoint.Instance.logout(headers));
}

async function inTheirName(
  departure: Departure,
  ask: (headers: Record<string, string>) => Promise<Response>,
): Promise<void> {
  const { Authorization, "Refresh-Token": refresh = "", signIn } = departure;
  const answer = Authorization && (await ask({ Authorization, "Refresh-Token": refresh }));
  if (answer && answer.status !== 401) return check(answer);
  const headers = signIn && (await SessionEndpoint.Instance.openAside(signIn));
  // Without any, the platform has ended the sign-in with all that it opened.
  if (!headers) return;
  // This session has to be ended, too.
  replace(departure, [{ ...departure, ...headers }]);
  Object.assign(departure, headers);
  check(await ask(headers));
}

/** Whatever the platform says no to is over. It is asked again where it could not say. */
function check({ status }: Response): void {
  if (status >= 500 || status === 429) throw new Error(`Not confirmed: ${status}`);
}
