import { useState } from "react";
import { Log } from "../../core/support/Log";

/**
 * Sends what somebody entered, and tells how that goes. `SaveFailed` says why it went wrong, until it is forgotten over
 * something else.
 */
export function useSending() {
  const [isSending, setSending] = useState(false);
  const [failure, setFailure] = useState<Error>();
  async function send(act: () => Promise<unknown>): Promise<void> {
    setSending(true);
    setFailure(undefined);
    try {
      await act();
    } catch (reason) {
      Log.error(reason);
      setFailure(reason as Error);
    }
    setSending(false);
  }
  return { isSending, failure, send, forget: () => setFailure(undefined) };
}
