import type { Dispatch } from "../../dispatch/record/Dispatch";
import LaterPart from "../../ui/later/LaterPart";
import type { DispatchDisplayAction } from "../cards/DispatchDisplayAction";
import type { DispatchEditorOptions } from "../editor/DispatchEditorOptions";

export type DispatchDialogsProps = {
  dispatchId?: string | null;
  userId?: string | null;
  /** Opens the dialog that belongs to it; nothing is drawn without one. */
  action?: DispatchDisplayAction | null;
  /** What is known of the dispatch already; shown until it has been read. */
  dispatch?: Dispatch;
  dispatchOpts?: DispatchEditorOptions;
  onClose?: (reason?: DispatchDisplayAction, id?: string) => void;
  onAction?: (action: DispatchDisplayAction, id?: string) => void;
};

export default function DispatchDialogs(_: DispatchDialogsProps) {
  return <LaterPart name="This dialog" />;
}
