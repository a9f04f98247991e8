import { AuthService } from "../server/AuthService";
import { currentSession } from "../server/currentSession";
import { instanceOf } from "../server/instanceOf";
import { ProfileService } from "../server/ProfileService";
import { signedOut } from "../server/sessionEvents";
import { EventBus } from "../support/events/EventBus";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { AppUrlHandler } from "./AppUrlHandler";
import { type PushPlugin, shellPlugins } from "./plugins";

export interface PushPayload {
  message?: string;
  count?: number | string;
  additionalData?: {
    channel_uid?: string;
    org_uid?: string;
    channel_type?: string;
    /** The person tapped the notice, and that started the client. */
    coldstart?: boolean;
    /** The client was on the screen when it came. Otherwise a tap on it brought the client back. */
    foreground?: boolean;
    notId?: string;
  };
}

const configuration = {
  android: { sound: true, vibrate: true, icon: "ic_notification" },
  ios: { alert: true, badge: true, sound: true },
};

const retryDelay = 30_000;
const tapDelay = 1000;

function reportPushError(label: string) {
  return (failure: Error) => Log.error(`Error in push [${label}] ${failure?.message}`);
}

/** A tap brings the client to the screen at about the same moment. What comes in the background does not. */
function whenShown(act: () => void): void {
  if (!document.hidden) {
    act();
    return;
  }
  // A phone stops the client's timers soon afterwards, but not the clock.
  const cameAt = Date.now();
  const look = () => Date.now() - cameAt <= tapDelay && act();
  document.addEventListener("visibilitychange", look, { once: true });
}

/** Registers this device for push notifications and passes on what arrives. */
export class PushService {
  private plugin?: PushPlugin;
  private isRegistered = false;
  private deviceToken = "";
  /** The number on the app's icon may be known before the shell can show it. */
  private badge?: number;
  private retry?: ReturnType<typeof setTimeout>;

  static get Instance(): PushService {
    return instanceOf(PushService);
  }

  constructor() {
    signedOut.listen(() => {
      this.isRegistered = false;
      clearTimeout(this.retry);
    });
  }

  register(): void {
    if (Platform.notNative) {
      this.keepToken("simulation");
      return;
    }
    try {
      const plugin = shellPlugins().PushNotification?.init(configuration);
      plugin?.on("notification", (payload: PushPayload) => this.receive(payload));
      plugin?.on("registration", ({ registrationId }: { registrationId: string }) => {
        // The system renews it now and then, and the server can reach nobody by the old one.
        const known = LocalStore.Instance.getGlobalItem(StorageKeys.deviceToken);
        if (registrationId !== known) this.isRegistered = false;
        this.keepToken(registrationId);
        setTimeout(() => this.createUpdateRegistration());
      });
      plugin?.on("error", reportPushError("registration"));
      this.plugin = plugin;
      // The system can have counted on while nobody was signed in.
      if (!currentSession.state.person) this.badge = 0;
      if (this.badge !== undefined) this.setBadgeCount(this.badge);
    } catch (failure) {
      Log.error(`Error initializing push ${failure}`);
    }
  }

  /** Tells the server about this device: once a run when it has a push token, at each call while it has none. */
  createUpdateRegistration(): void {
    // The shell has its token long before somebody new has signed in: then the sign-in comes back to this.
    if (!AuthService.Instance.hasCredentials()) return;
    const store = LocalStore.Instance;
    // Sign-out forgets the token, but the shell reports it only once a run: the next person needs it too.
    if (!store.isSetGlobal(StorageKeys.deviceToken) && this.deviceToken) this.keepToken(this.deviceToken);
    if (store.getGlobalItem(StorageKeys.deviceToken)) {
      if (this.isRegistered) return;
      this.isRegistered = true;
    }
    this.sendRegistration().catch((failure) => {
      Log.error(["Failed to register device, trying again", failure?.message]);
      clearTimeout(this.retry);
      this.retry = setTimeout(() => {
        this.sendRegistration().catch(() => {
          Log.error("Failed to register device again, try restarting the app to try again");
          // Whoever started without a line tries again by loading their session.
          this.isRegistered = false;
        });
      }, retryDelay);
    });
  }

  /** The shell hands over each link that opened the app. */
  handleOpenUrl(url: string): true {
    setTimeout(() => AppUrlHandler.process(url));
    return true;
  }

  setBadgeCount(count: number): void {
    this.badge = count;
    try {
      this.plugin?.setApplicationIconBadgeNumber(() => {}, reportPushError("set count"), count);
    } catch {
      // A badge is not worth a failure.
    }
  }

  private keepToken(token: string) {
    this.deviceToken = token;
    LocalStore.Instance.setGlobalItem(StorageKeys.deviceToken, token);
  }

  private async sendRegistration() {
    const { data } = await ProfileService.Instance.updateDevice(Platform.deviceDescriptor());
    if (data?.registerDevice)
      LocalStore.Instance.setGlobalItem(StorageKeys.pushDeviceId, data.registerDevice);
  }

  private receive(payload: PushPayload) {
    const { message, count, additionalData: about = {} } = payload;
    // What is for somebody who has signed out neither counts for the next person nor leads them anywhere.
    const isForSomebody = currentSession.state.person !== "";
    if (count) this.setBadgeCount(isForSomebody ? Number(count) : 0);
    EventBus.sendImmediately(EventBus.Notification, undefined, payload);
    if (isForSomebody) {
      const open = () =>
        EventBus.sendImmediately(EventBus.NotificationClick, undefined, {
          message,
          channelId: about.channel_uid,
          channelKind: about.channel_type,
          orgId: about.org_uid,
          notification: true,
        });
      if (about.coldstart === true) open();
      else if (about.foreground === false) whenShown(open);
    }
    if (Platform.isIOS) this.plugin?.finish(() => {}, reportPushError("finish"), about.notId);
  }
}
