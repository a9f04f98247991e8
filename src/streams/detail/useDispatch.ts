import { useSyncExternalStore } from "react";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { useLatest } from "../../core/support/state/useLatest";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { readDispatch } from "../../dispatch/service/readDispatch";

/**
 * One dispatch as the server has it now, with the reader's unsent changes; read again when something in the org
 * changed. Null: it is gone.
 */
export function useDispatch(id: string, known?: Dispatch) {
  const { data, error, retry } = useLatest(async () => (await readDispatch(id)) ?? null, [id]);
  const read = data === undefined ? known : data;
  const dispatch = useSyncExternalStore(LocalDispatches.listen, () => read && LocalDispatches.current(read));

  useBusEvent(EventBus.DispatchLatestChange, retry);
  return { dispatch, error, retry };
}
