import type { MessageDescriptor } from "react-intl";
import { signedOut } from "../../core/server/sessionEvents";
import { Store } from "../../core/support/Store";

type Notice = MessageDescriptor & { values?: Record<string, string> };

/** A word to the person about something that happened out of their sight: what they did earlier was refused. */
class Notices extends Store<Notice | undefined> {
  /** Takes the place of an earlier one, also of one with the same words. */
  show(notice: Notice): void {
    this.set({ ...notice });
  }

  close(): void {
    this.set(undefined);
  }
}

export const notices = new Notices(undefined);

signedOut.listen(() => notices.close());
