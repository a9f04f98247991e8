import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchActionService } from "../../dispatch/service/DispatchActionService";
import { DispatchEventState } from "../../dispatch/service/DispatchEventState";
import { tellIfRefused } from "../../dispatch/service/tellIfRefused";

/** Puts the signed-in person's like, bookmark or other mark on the dispatch, or takes it off. */
export function toggleEvent(dispatch: Dispatch, event: string): void {
  if (!dispatch.id) return;
  const service = DispatchActionService.Instance;
  const isOn = DispatchEventState.userHasEvent(dispatch, event);
  void tellIfRefused(isOn ? service.remove(dispatch.id, event) : service.add(dispatch.id, event));
}
