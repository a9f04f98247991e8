/*
 * Reads one dispatch and shows it in a dialog, with its header above and its body below. What is
 * chosen in either comes together in `act`, which switches the panel here or closes the dialog
 * with the action that is to follow. The tracker takes the other way: it is found deep in the body
 * and kept here, because the header needs its options.
 */
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { Dispatch } from "../../dispatch/record/Dispatch";
import type { Tracker } from "../../dispatch/trackers/Tracker";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import { type DispatchDisplayAction, isDisplayAction } from "../cards/DispatchDisplayAction";
import DispatchDetailBody from "./DispatchDetailBody";
import DispatchDetailHeader from "./DispatchDetailHeader";
import type { DispatchMenuAction } from "./DispatchDisplayRules";
import { DispatchPanel } from "./DispatchPanel";
import { useDispatch } from "./useDispatch";
import "./detail.css";

type DispatchDetailDialogProps = {
  id: string;
  /** Shown until the dispatch has been read. */
  known?: Dispatch;
  /** Begins with the field for a comment. */
  isCommenting?: boolean;
  /**
   * Without an action the dialog is simply closed. An action names what comes next, and the id is
   * that of a linked dispatch, where the action is about one.
   */
  close: (next?: DispatchDisplayAction, id?: string) => void;
};

/**
 * Menu actions that stay within this dialog. An action that is missing here leaves the panel as it
 * is.
 */
const panels: Partial<Record<DispatchMenuAction, DispatchPanel>> = {
  localView: DispatchPanel.Data,
  localInfo: DispatchPanel.Info,
  participants: DispatchPanel.Participation,
};

/** A dispatch with all that belongs to it. */
export default function DispatchDetailDialog({ id, known, isCommenting, close }: DispatchDetailDialogProps) {
  // The dispatch has three states: a record is drawn, null means deleted, and undefined means not
  // read yet. Only in the last does the error count, and decides between the retry view and the
  // spinner.
  const { dispatch, error, retry } = useDispatch(id, known);
  const [panel, setPanel] = useState<DispatchPanel>(DispatchPanel.Core);
  const [tracker, setTracker] = useState<Tracker>();
  const { formatMessage } = useIntl();

  const act = (action?: DispatchMenuAction, linkedId?: string) => {
    if (!action || isDisplayAction(action)) close(action, linkedId);
    else setPanel(panels[action] ?? panel);
  };
  // The server sends them with the dispatch, too, which can be here before its tracker.
  const sentOptions = dispatch?.trackerId ? Dispatch.trackerOptions(dispatch) : undefined;
  // A loaded tracker has the last word: one without $options gives {}, not the options that were
  // sent. Without a tracker id nothing is taken from the dispatch, so an empty configuration
  // doesn't pass for that of a tracker.
  const options = tracker ? (tracker.schema.$options ?? {}) : sentOptions;
  return (
    <ResponsiveDialog
      open
      close={() => close()}
      losesNothing
      label={dispatch?.displayName ?? formatMessage({ id: "dispatch.title", defaultMessage: "Post" })}
      header={<DispatchDetailHeader dispatch={dispatch ?? undefined} trackerOptions={options} act={act} />}
    >
      {dispatch && (
        <DispatchDetailBody
          dispatch={dispatch}
          panel={panel}
          closePanel={() => setPanel(DispatchPanel.Core)}
          isCommenting={isCommenting}
          tracker={tracker}
          onTracker={setTracker}
          act={act}
        />
      )}
      {dispatch === null && (
        <p className="dispatch-gone">
          <FormattedMessage
            id="dispatch.wasDeleted"
            defaultMessage="Looks like this dispatch has been deleted."
          />
        </p>
      )}
      {dispatch === undefined &&
        (error ? <LoadFailed error={error} onRetry={retry} /> : <LoadingSpinner sending circle size={64} />)}
    </ResponsiveDialog>
  );
}
