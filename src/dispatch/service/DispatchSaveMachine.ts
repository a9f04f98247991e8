import { GraphClient } from "../../core/server/GraphClient";
import { EventBus } from "../../core/support/EventBus";
import { nextId } from "../../core/support/ids";
import { Log } from "../../core/support/Log";
import { StateMachine } from "../../core/support/StateMachine";
import { DispatchSaveState } from "./DispatchSaveState";
import { DispatchService, type DispatchWriteReply, type WritableDispatch } from "./DispatchService";

export type DispatchWriteResult = NonNullable<DispatchWriteReply["data"][string]>;
/** One step of a save; the entry into the first state comes from "none". */
export type DispatchSaveLifecycle = { name: string; from: DispatchSaveState | "none"; to: DispatchSaveState };
export type DispatchSaveOptions = {
  dispatch: WritableDispatch;
  transition?: (lifecycle: DispatchSaveLifecycle, machineId: string, result?: DispatchWriteResult) => void;
};

/** Saves one dispatch and tells its owner each step. It ends in "complete", or waits in "failed" for a retry. */
export class DispatchSaveMachine {
  readonly machineId = `save-machine${nextId()}`;
  /** The server's answer to the last attempt. */
  result?: DispatchWriteResult;
  private dispatch?: WritableDispatch;
  private timer?: ReturnType<typeof setTimeout>;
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
    // A retry may come when the member has gone on to another org; the dispatch stays in this one.
    this.dispatch = { org: GraphClient.Instance.org, ...dispatch };
    this.tell = (lifecycle) => transition?.(lifecycle, this.machineId, this.result);
    this.tell({ name: "start", from: "none", to: DispatchSaveState.Start });
  }

  save(): void {
    if (this.dispatch && this.machine.fire("save")) this.attempt(this.dispatch);
  }

  retry(delay: number): void {
    this.timer = setTimeout(() => {
      if (this.dispatch && this.machine.fire("retry")) this.attempt(this.dispatch);
    }, delay);
  }

  complete(isNew: boolean, _answer?: DispatchWriteReply): void {
    EventBus.send(isNew ? EventBus.DispatchLocalCreate : EventBus.DispatchLocalUpdate);
    this.machine.fire("complete");
  }

  /** Gives up: nothing more is sent or told. */
  stop(): void {
    clearTimeout(this.timer);
    this.dispatch = undefined;
    this.tell = () => {};
  }

  private async attempt(dispatch: WritableDispatch): Promise<void> {
    const isNew = !dispatch.id;
    const field = `${isNew ? "create" : "update"}${dispatch.swimlaneId ? "Swimlane" : "User"}Dispatch`;
    const service = DispatchService.Instance;
    const reply = await (isNew ? service.createDispatch(dispatch) : service.updateDispatch(dispatch));
    if (!this.dispatch) return;
    this.result = reply?.data?.[field] ?? undefined;
    if (this.result?.result === true) {
      this.complete(isNew, reply);
    } else {
      Log.error(`The dispatch was not saved: ${this.result?.error ?? Log.text(reply)}`);
      this.machine.fire("failed");
    }
  }
}
