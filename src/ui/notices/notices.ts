import type { MessageDescriptor } from "react-intl";
import { Refusal } from "../../core/server/Refusal";
import { signedOut } from "../../core/server/sessionEvents";
import { Log } from "../../core/support/Log";
import { Store } from "../../core/support/state/Store";
import { failureText } from "../loading/failureText";

type Message = MessageDescriptor & { values?: Record<string, string> };
type NoticeAction = MessageDescriptor & { act: () => void; isLasting?: boolean };
type Notice = Message & {
  text?: string;
  /** What they wrote, and what they can do with it: the notice stays until they have chosen. */
  unsent?: { id: string; words?: string; actions: readonly NoticeAction[] };
};

/** A word to the person about something that happened out of their sight: what they did earlier was refused. */
class Notices extends Store<Notice | undefined> {
  /** They wait behind what is told meanwhile. */
  private unsent: readonly Notice[] = [];

  /** Takes the place of an earlier one, also of one with the same words. */
  show(notice: Notice): void {
    const shown = { ...notice };
    if (notice.unsent) this.unsent = [...this.without(notice.unsent.id), shown];
    this.set(shown);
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

  /** Goes on to what they haven't decided about yet. */
  close(): void {
    this.unsent = this.without(this.state?.unsent?.id);
    this.set(this.unsent.at(-1));
  }

  /** Its author has decided about it elsewhere. */
  settle(unsentId: string): void {
    if (this.state?.unsent?.id === unsentId) this.close();
    else this.unsent = this.without(unsentId);
  }

  clear(): void {
    this.unsent = [];
    this.set(undefined);
  }

  private without(unsentId?: string): readonly Notice[] {
    return this.unsent.filter(({ unsent }) => unsent?.id !== unsentId);
  }
}

export const notices = new Notices(undefined);

signedOut.listen(() => notices.clear());
