/*
 * Fills the detail dialog: title, unsent note and close row stand above the one panel that is
 * chosen. It keeps no state of its own. The panel and the tracker belong to the dialog, and
 * changes to them go up through the callbacks.
 */
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { Tracker } from "../../dispatch/trackers/Tracker";
import UnsentNote from "../cards/UnsentNote";
import { useDispatchChanges } from "../cards/useDispatchChanges";
import DispatchCorePanel from "./DispatchCorePanel";
import DispatchDetailTitleRow from "./DispatchDetailTitleRow";
import type { DispatchMenuAction } from "./DispatchDisplayRules";
import DispatchInfoPanel from "./DispatchInfoPanel";
import { DispatchPanel } from "./DispatchPanel";
import DispatchParticipationPanel from "./DispatchParticipationPanel";
import DispatchRawView from "./DispatchRawView";
import PanelCloseRow from "./PanelCloseRow";

type Props = {
  dispatch: Dispatch;
  /**
   * Only the chosen panel is mounted. Leaving Core drops its state, so coming back waits for the
   * tracker values again.
   */
  panel: DispatchPanel;
  closePanel: () => void;
  isCommenting?: boolean;
  /**
   * Reported from within the Core panel but kept by the dialog, so the title row still has it
   * while another panel is shown.
   */
  tracker?: Tracker;
  onTracker: (tracker: Tracker) => void;
  act: (action: DispatchMenuAction) => void;
};

export default function DispatchDetailBody(props: Props) {
  const { dispatch, panel, closePanel, isCommenting, tracker, onTracker, act } = props;
  useDispatchChanges(dispatch.id);
  return (
    <div className="dispatch-detail">
      <DispatchDetailTitleRow dispatch={dispatch} tracker={tracker} onProfile={() => act("profile")} />
      <UnsentNote dispatch={dispatch} />
      <PanelCloseRow panel={panel} onClick={closePanel} />
      {panel === DispatchPanel.Core && (
        <DispatchCorePanel dispatch={dispatch} isCommenting={isCommenting} onTracker={onTracker} />
      )}
      {panel === DispatchPanel.Data && <DispatchRawView dispatch={dispatch} />}
      {panel === DispatchPanel.Info && <DispatchInfoPanel dispatch={dispatch} />}
      {panel === DispatchPanel.Participation && <DispatchParticipationPanel dispatch={dispatch} />}
    </div>
  );
}
