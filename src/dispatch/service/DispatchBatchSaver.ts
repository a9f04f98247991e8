import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/EventBus";
import {
  type DispatchSaveLifecycle,
  DispatchSaveMachine,
  type DispatchWriteResult,
} from "./DispatchSaveMachine";
import { DispatchSaveResult } from "./DispatchSaveResult";
import { DispatchSaveState } from "./DispatchSaveState";
import type { WritableDispatch } from "./DispatchService";

type OnSave = (outcome: DispatchSaveResult, result?: DispatchWriteResult) => void;
type Batch = { callback?: OnSave; count: number; notified: boolean };

const retryStep = 3000;
const longestDelay = 30_000;

/** Saves a dispatch for each of its recipients, and repeats what fails for as long as the client runs. */
export class DispatchBatchSaver {
  private static readonly pending = new Map<string, { machine: DispatchSaveMachine; batch: Batch }>();
  private static _sent = 0;
  private static _completed = 0;
  /** Failures in a row, of all saves together. */
  private static _failureCount = 0;

  static saveDispatch(transport: WritableDispatch, userIds: readonly string[], callback?: OnSave): void {
    const batch: Batch = { callback, count: userIds.length, notified: false };
    for (const userId of userIds) {
      const machine = new DispatchSaveMachine();
      DispatchBatchSaver._sent += 1;
      DispatchBatchSaver.pending.set(machine.machineId, { machine, batch });
      machine.start({
        dispatch: { ...transport, userId },
        transition: DispatchBatchSaver.transitionSave,
      });
      machine.save();
    }
  }

  /** What the outbox tells: all is sent when both are equal. */
  static getStats(): { queue: number; completed: number } {
    return { queue: DispatchBatchSaver._sent, completed: DispatchBatchSaver._completed };
  }

  static transitionSave(
    { to }: DispatchSaveLifecycle,
    machineId: string,
    result?: DispatchWriteResult,
  ): void {
    if (to === DispatchSaveState.Complete) DispatchBatchSaver.succeed(machineId, result);
    if (to === DispatchSaveState.Failed) DispatchBatchSaver.fail(machineId);
  }

  /** Drops what is unsent: it must not go out in the name of the next person who signs in. */
  static clear(): void {
    for (const { machine } of DispatchBatchSaver.pending.values()) machine.stop();
    DispatchBatchSaver.pending.clear();
    DispatchBatchSaver._sent = 0;
    DispatchBatchSaver._completed = 0;
    DispatchBatchSaver._failureCount = 0;
  }

  private static succeed(machineId: string, result?: DispatchWriteResult): void {
    const batch = DispatchBatchSaver.pending.get(machineId)?.batch;
    if (!batch) return;
    DispatchBatchSaver.pending.delete(machineId);
    DispatchBatchSaver._failureCount = 0;
    DispatchBatchSaver._completed += 1;
    if (batch.notified) return;
    batch.notified = true;
    batch.callback?.(batch.count === 1 ? DispatchSaveResult.Complete : DispatchSaveResult.Progress, result);
  }

  private static fail(machineId: string): void {
    const save = DispatchBatchSaver.pending.get(machineId);
    if (!save) return;
    const delay = Math.min(retryStep * DispatchBatchSaver._failureCount, longestDelay);
    DispatchBatchSaver._failureCount += 1;
    console.log(`retrying in ${delay}`);
    save.machine.retry(delay);
    EventBus.send(EventBus.DispatchLocalFail);
    save.batch.callback?.(DispatchSaveResult.Error);
  }
}

signedOut.listen(() => DispatchBatchSaver.clear());
