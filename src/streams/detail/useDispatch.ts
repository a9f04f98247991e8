import { EventBus } from "../../core/support/EventBus";
import { useBusEvent } from "../../core/support/useBusEvent";
import { useLatest } from "../../core/support/useLatest";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchService } from "../../dispatch/service/DispatchService";

/** One dispatch as the server has it now, read again when something in the org changed. Null: it is gone. */
export function useDispatch(id: string, known?: Dispatch) {
  const { data, error, retry } = useLatest(async () => {
    const { data } = await DispatchService.Instance.loadDispatch(id, false);
    if (!data.dispatches) throw new Error(`No answer about dispatch ${id}`);
    const [entry] = data.dispatches.entries ?? [];
    return entry ? Dispatch.fromTransport(entry) : null;
  }, [id]);

  useBusEvent(EventBus.DispatchLatestChange, retry);
  return { dispatch: data === undefined ? known : data, error, retry };
}
