import { useState } from "react";
import { Log } from "../../core/support/Log";

/** Sends what somebody entered, and tells how that goes. `SaveFailed` says it when it went wrong. */
export function useSending() {
  const [state, setState] = useState<"sending" | "failed">();
  async function send(act: () => Promise<unknown>): Promise<void> {
    setState("sending");
    try {
      await act();
      setState(undefined);
    } catch (failure) {
      Log.error(failure);
      setState("failed");
    }
  }
  return { isSending: state === "sending", hasFailed: state === "failed", send };
}
