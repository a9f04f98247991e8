import type { Dispatch } from "../../dispatch/record/Dispatch";

/** Stores a tracker entry, which then has an id. Fails when the server doesn't take it. */
export async function saveEntry(dispatch: Dispatch): Promise<void> {
  const [{ DispatchSaveMachine }, { DispatchSaveState }] = await Promise.all([
    import("../../dispatch/service/DispatchSaveMachine"),
    import("../../dispatch/service/DispatchSaveState"),
  ]);
  await new Promise<void>((resolve, reject) => {
    const machine = new DispatchSaveMachine();
    machine.start({
      dispatch,
      transition: ({ to }, _machineId, result) => {
        if (to === DispatchSaveState.Complete) {
          dispatch.id ??= result?.id ?? undefined;
          resolve();
        }
        if (to === DispatchSaveState.Failed) reject(machine.failure);
      },
    });
    machine.save();
  });
}
