import type { MessageDescriptor } from "react-intl";
import { signedOut } from "../../core/server/sessionEvents";

const listeners = new Set<() => void>();
let current: MessageDescriptor | undefined;

function change(notice?: MessageDescriptor): void {
  current = notice;
  for (const listener of listeners) listener();
}

/** A word to the person about something that happened out of their sight: what they did earlier was refused. */
export const notices = {
  get current(): MessageDescriptor | undefined {
    return current;
  },

  /** Takes the place of an earlier one, also of one with the same words. */
  show: (notice: MessageDescriptor): void => change({ ...notice }),
  close: (): void => change(),

  listen(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

signedOut.listen(notices.close);
