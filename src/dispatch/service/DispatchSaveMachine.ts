import { AppContext } from "../../core/server/AppContext";
import { EventBus } from "../../core/support/EventBus";
import { nextId } from "../../core/support/ids";
import { Log } from "../../core/support/Log";
import { StateMachine } from "../../core/support/StateMachine";
import type { DispatchTransport } from "../record/Dispatch";
import { DispatchSaveState } from "./DispatchSaveState";
import { DispatchService, type WritableDispatch } from "./DispatchService";
import { findStored } from "./findStored";
import { type DispatchWriteResult, storeDispatch } from "./storeDispatch";

/** One step of a save; the entry into the first state comes from "none". */
type DispatchSaveLifecycle = { name: string; from: DispatchSaveState | "none"; to: DispatchSaveState };
type DispatchSaveOptions = {
  dispatch: WritableDispatch;
  transition?: (lifecycle: DispatchSaveLifecycle, machineId: string, result?: DispatchWriteResult) => void;
};

/**
 * Saves one dispatch for somebody who waits for the outcome. It ends in "complete", or waits in "failed" for a retry.
 * What nobody waits for goes through `DispatchBatchSaver`.
 */
export class DispatchSaveMachine {
  readonly machineId = `save-machine${nextId()}`;
  /** The server's answer to the last attempt. */
  result?: DispatchWriteResult;
  /** Why the last attempt failed. */
  failure?: unknown;
  private dispatch?: DispatchTransport;
  private readonly startedAt = Date.now();
  private mayBeStored = false;
  private tell: (lifecycle: DispatchSaveLifecycle) => void = () => {};
  private readonly machine = new StateMachine({
    initial: DispatchSaveState.Start as DispatchSaveState,
    transitions: [
      { name: "save", from: "start", to: "saving" },
      { name: "complete", from: "saving", to: "complete" },
      { name: "failed", from: "saving", to: "failed" },
      { name: "retry", from: "failed", to: "saving" },
    ],
    onTransition: (step) => this.tell(step),
  });

  start({ dispatch, transition }: DispatchSaveOptions): void {
    // What has a name but no id went out before, and its outcome was never heard.
    this.mayBeStored = !dispatch.id && Boolean(dispatch.batchId);
    // A retry may come when the member has gone on to another org; the dispatch stays in this one.
    this.dispatch = { org: AppContext.orgId, ...DispatchService.Instance.prepare(dispatch) };
    this.tell = (lifecycle) => transition?.(lifecycle, this.machineId, this.result);
    this.tell({ name: "start", from: "none", to: DispatchSaveState.Start });
  }

  save(): void {
    if (this.dispatch && this.machine.fire("save")) void this.attempt(this.dispatch);
  }

  retry(delay: number): void {
    setTimeout(() => {
      if (this.dispatch && this.machine.fire("retry")) void this.attempt(this.dispatch);
    }, delay);
  }

  complete(isNew: boolean, answer: DispatchWriteResult): void {
    this.result = answer;
    EventBus.send(isNew ? EventBus.DispatchLocalCreate : EventBus.DispatchLocalUpdate);
    this.machine.fire("complete");
  }

  private async attempt(dispatch: DispatchTransport): Promise<void> {
    const isNew = !dispatch.id;
    try {
      if (isNew && this.mayBeStored) dispatch.id = (await findStored([dispatch], this.startedAt)) ?? null;
      this.mayBeStored = true;
      this.complete(isNew, await storeDispatch(dispatch));
    } catch (failure) {
      Log.error(`The dispatch was not saved: ${Log.text(failure)}`);
      this.failure = failure;
      this.machine.fire("failed");
    }
  }
}
