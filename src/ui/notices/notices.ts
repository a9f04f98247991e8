import type { MessageDescriptor } from "react-intl";
import { Refusal } from "../../core/server/Refusal";
import { signedOut } from "../../core/server/sessionEvents";
import { Log } from "../../core/support/Log";
import { Store } from "../../core/support/state/Store";
import { failureText } from "../loading/failureText";

type Message = MessageDescriptor & { values?: Record<string, string> };
type Notice = Message & {
  text?: string;
  /** What they wrote and nobody takes: the notice stays until they have closed it, and lets them copy the words. */
  lost?: { words: string; drop: () => void };
};

/** A word to the person about something that happened out of their sight: what they did earlier was refused. */
class Notices extends Store<Notice | undefined> {
  /** Takes the place of an earlier one, also of one with the same words. */
  show(notice: Notice): void {
    this.set({ ...notice });
  }

  /** What failed, and why where the server refused it: then trying again doesn't help. */
  fail(failure: unknown, message: Message): void {
    Log.error(failure);
    this.show(failure instanceof Refusal ? { text: failureText(failure) } : message);
  }

  /** The server said no, some time ago. */
  refuse(reason?: string): void {
    this.show({ text: failureText(new Refusal(reason)) });
  }

  close(): void {
    this.set(undefined);
  }

  /** The person has read it. */
  end(): void {
    const { lost } = this.state ?? {};
    this.close();
    lost?.drop();
  }
}

export const notices = new Notices(undefined);

signedOut.listen(() => notices.close());
