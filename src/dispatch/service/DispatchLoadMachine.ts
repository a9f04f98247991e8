/*
 * Reads one dispatch by its id and turns the outcome into a step of a small state machine. The
 * caller hands its options to `start`, then calls `fetch`, which ends in "ready", "deleted" or
 * "failed". A found dispatch goes to `onLoaded`, and the steps go to `transition`. After a
 * failure, `retry` leads back to "start" but reads nothing, so `fetch` must follow.
 */
import { Log } from "../../core/support/Log";
import { StateMachine, type Step } from "../../core/support/state/StateMachine";
import type { Dispatch } from "../record/Dispatch";
import { DispatchLoadState } from "./DispatchLoadState";
import { readDispatch } from "./readDispatch";

type TransitionName = "fetch" | "complete" | "notFound" | "networkError" | "retry";
type DispatchLoadOptions = {
  id: string;
  /** Unless it is false, what the cache holds will do. */
  useCache?: boolean;
  onLoaded: (dispatch: Dispatch) => void;
  transition?: (lifecycle: Step<DispatchLoadState, TransitionName>) => void;
};

/** Loads one dispatch, and tells one that is gone from one that can't be reached. */
export class DispatchLoadMachine {
  private options?: DispatchLoadOptions;
  private readonly machine = new StateMachine<DispatchLoadState, TransitionName>({
    initial: DispatchLoadState.Start,
    transitions: [
      { name: "fetch", from: "start", to: "fetching" },
      { name: "complete", from: "fetching", to: "ready" },
      { name: "notFound", from: "fetching", to: "deleted" },
      { name: "networkError", from: "fetching", to: "failed" },
      { name: "retry", from: "failed", to: "start" },
    ],
    onTransition: (step) => this.options?.transition?.(step),
  });

  start(options: DispatchLoadOptions): void {
    this.options = options;
  }

  async fetch(): Promise<void> {
    // Without options, or where the machine doesn't take the step, nothing is read.
    if (!this.options || !this.machine.fire("fetch")) return;
    const { id, useCache, onLoaded } = this.options;
    let outcome: TransitionName = "complete";
    try {
      const dispatch = await readDispatch(id, undefined, useCache ?? true);
      // The dispatch is handed over while the state is still "fetching"; "complete" fires
      // afterwards.
      if (dispatch) onLoaded(dispatch);
      else outcome = "notFound";
    } catch (failure) {
      Log.error(failure);
      outcome = "networkError";
    }
    this.machine.fire(outcome);
  }

  /** Makes it ready for another `fetch`. */
  retry(): void {
    this.machine.fire("retry");
  }
}
