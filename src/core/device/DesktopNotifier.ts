import { instanceOf } from "../server/instanceOf";
import { sessionLoaded } from "../server/sessionEvents";
import { SoundId } from "../start/SoundId";
import { Sounds } from "../start/Sounds";
import { EventBus } from "../support/events/EventBus";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { unescapeHtml } from "../support/texts/texts";

type MessageNotice = {
  /** The message's id. */
  message?: string;
  /** Of the channel, with its kind and org. */
  id?: string;
  kind?: string;
  orgId?: string;
};

/** Notices that a desktop browser shows beside the page, and the sounds of the chat. */
export class DesktopNotifier {
  private isActive = false;

  static get Instance(): DesktopNotifier {
    return instanceOf(DesktopNotifier);
  }

  constructor() {
    if (Platform.isMobile || !("Notification" in window)) return;
    this.isActive = Notification.permission !== "denied";
    if (Notification.permission !== "default") return;
    // Some browsers let pages ask only when somebody clicks. Before the sign-in, nobody would know why.
    const leave = sessionLoaded.listen(() => {
      leave();
      document.addEventListener("click", () => void this.ask(), { once: true });
    });
  }

  /** Making the instance is all there is to do. */
  init(): void {}

  /** A photo alone has no text. */
  show(title: string | null, body: string | null, { message, id, kind, orgId }: MessageNotice = {}): void {
    if (!this.isActive || Platform.isMobile) return;
    // All tabs show it; by its tag each takes the place of the one before.
    const notice = this.create(title ?? "", { body: this.unescapeHtml(body ?? ""), tag: message });
    if (!notice) return;
    setTimeout(() => notice.close(), 8000);
    notice.onclick = (event) => {
      event.preventDefault();
      window.focus();
      EventBus.send(EventBus.NotificationClick, undefined, { channelId: id, channelKind: kind, orgId });
    };
  }

  unescapeHtml = unescapeHtml;

  private async ask(): Promise<void> {
    this.isActive = (await Notification.requestPermission()) !== "denied";
  }

  /** Phones have the class, and refuse to make one. */
  private create(title: string, options: NotificationOptions): Notification | undefined {
    try {
      return new Notification(title, options);
    } catch (failure) {
      Log.info(`No notices here: ${Log.text(failure)}`);
      this.isActive = false;
      return undefined;
    }
  }

  static playReceive(): void {
    Sounds.playMediaUniversal(SoundId.Receive);
  }

  static playReceiveMuted(): void {
    Sounds.playMediaUniversal(SoundId.ReceiveMuted);
  }

  static playSend(): void {
    if (Platform.notNative) Sounds.playMediaUniversal(SoundId.Send);
  }
}
