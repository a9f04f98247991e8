import { secondsSince } from "../support/dates/secondsSince";
import { EventBus } from "../support/events/EventBus";
import { Log } from "../support/Log";
import { worstLag } from "../support/timing/lateLists";
import { onLineBack } from "../support/timing/whenReachable";
import { AuthService } from "./AuthService";
import type { OrgStatusReply } from "./orgStatusDocument";
import { isAnswered } from "./Refusal";
import { SessionOwner } from "./SessionOwner";
import { SessionService } from "./SessionService";
import { membershipChanged, requestRefused, signedOut } from "./sessionEvents";

/** Once a minute: has the device slept, does the session need renewing, has anything changed in the org? */
export class SessionTicker {
  static readonly Elapsed = 60_000;
  /** Seconds between two ticks after which the device must have slept. */
  static readonly LongDelay = 300;
  /** Seconds after which the session is renewed, before the server lets it age out. */
  static readonly Authorization = 1800;

  /** Milliseconds between two questions for the membership where something is refused again and again. */
  static readonly Patience = 10_000;

  /** Milliseconds in which nobody does something on another device and comes back. */
  static readonly Glance = 15_000;

  static started = false;
  static lastCheck = Date.now();
  static lastAuthorizationCheck = Date.now();
  /** The last question for the status found no line. */
  static isUnanswered = false;
  /** When somebody last looked elsewhere. */
  static leftAt = 0;
  static lastDispatchStatus = "none";
  static lastInboxStatus = "none";
  private static timer?: ReturnType<typeof setTimeout>;
  /** When news came that is still to be told once more. */
  private static newsAt = Infinity;
  private static lastSuspicion = 0;
  private static lastRenewals = 0;

  static start(): void {
    if (SessionTicker.started) return;
    SessionTicker.started = true;
    SessionTicker.lastCheck = Date.now();
    SessionTicker.schedule(2 * SessionTicker.Elapsed);
  }

  static tick(): void {
    const gap = secondsSince(SessionTicker.lastCheck);
    // A timer that ran is hardly late.
    const hasSlept = gap * 1000 > 1.5 * SessionTicker.Elapsed;
    if (gap > SessionTicker.LongDelay) {
      Log.info(`System woke up after ${Math.round(gap / 60)} minutes`);
      EventBus.send(EventBus.SystemWoke);
    }
    if (secondsSince(SessionTicker.lastAuthorizationCheck) > SessionTicker.Authorization)
      SessionTicker.renew(hasSlept);
    SessionTicker.lastCheck = Date.now();
    SessionTicker.askStatus();
    SessionTicker.schedule(SessionTicker.Elapsed);
  }

  /** What is refused may be so because the person doesn't belong there any more. */
  static suspect(): void {
    const isDue = Date.now() - SessionTicker.lastSuspicion > SessionTicker.Patience;
    if (!SessionTicker.started || !isDue) return;
    SessionTicker.lastSuspicion = Date.now();
    import("./membership").then(({ checkMembership }) => checkMembership()).catch(Log.error);
  }

  static refreshAuthorization(): Promise<true> {
    return AuthService.Instance.signIn();
  }

  static statusUpdate(status: Partial<OrgStatusReply>): void {
    const { dispatch, inbox } = status;
    const { renewals } = SessionOwner.Instance;
    // What the screens asked before may have been refused.
    if (renewals !== SessionTicker.lastRenewals) SessionTicker.forgetStatus();
    SessionTicker.lastRenewals = renewals;
    if (dispatch?.result && dispatch.hash) {
      const isNew = dispatch.hash !== SessionTicker.lastDispatchStatus;
      SessionTicker.lastDispatchStatus = dispatch.hash;
      // The lists that were read at once may have lacked it.
      const isListed = Date.now() - SessionTicker.newsAt >= worstLag;
      if (isNew || isListed) {
        EventBus.send(EventBus.DispatchLatestChange);
        SessionTicker.newsAt = isNew ? Date.now() : Infinity;
      }
    }
    if (inbox?.result && inbox.hash && inbox.hash !== SessionTicker.lastInboxStatus) {
      SessionTicker.lastInboxStatus = inbox.hash;
      EventBus.send(EventBus.InboxLatestChange);
    }
  }

  static stop(): void {
    clearTimeout(SessionTicker.timer);
    SessionTicker.started = false;
    SessionTicker.lastSuspicion = 0;
    SessionTicker.forgetStatus();
  }

  static askStatus(): void {
    SessionTicker.isUnanswered = false;
    SessionService.Instance.getStatus().then(
      ({ data }) => SessionTicker.statusUpdate(data),
      (failure) => {
        Log.error("Error requesting network refresh");
        SessionTicker.isUnanswered = !isAnswered(failure);
      },
    );
  }

  /** The next status makes the screens ask again. */
  static forgetStatus(): void {
    SessionTicker.lastDispatchStatus = "none";
    SessionTicker.lastInboxStatus = "none";
  }

  private static renew(hasSlept: boolean): void {
    SessionTicker.lastAuthorizationCheck = Date.now();
    SessionTicker.refreshAuthorization()
      // A client that stays open for days learns so of new menus and rights.
      .then(() => SessionService.Instance.renewOrg())
      .catch((failure) => {
        Log.error("refresh authorization failed");
        Log.error(failure);
        // Many devices have their line some seconds after they wake up: the next tick tries once more.
        if (hasSlept) SessionTicker.lastAuthorizationCheck = 0;
      });
  }

  private static schedule(delay: number): void {
    clearTimeout(SessionTicker.timer);
    SessionTicker.timer = setTimeout(() => SessionTicker.tick(), delay);
  }
}

signedOut.listen(() => SessionTicker.stop());
requestRefused.listen(() => SessionTicker.suspect());
membershipChanged.listen(() => SessionTicker.forgetStatus());
// Many devices have their line some seconds after somebody takes them up.
onLineBack(() => {
  if (SessionTicker.started && SessionTicker.isUnanswered) SessionTicker.askStatus();
});

// Whoever looks at the client again may come from another device: what they did there isn't left to the next tick, which
// may be long due, since timers stand still while the device sleeps. Whoever copies something from another app comes
// back every few seconds, and in a large org there is always something new: all lists would be read each time.
document.addEventListener("visibilitychange", () => {
  if (document.hidden) SessionTicker.leftAt = Date.now();
  else if (!SessionTicker.started) return;
  else if (Date.now() - SessionTicker.lastCheck > SessionTicker.Elapsed) SessionTicker.tick();
  else if (Date.now() - SessionTicker.leftAt > SessionTicker.Glance) SessionTicker.askStatus();
});
