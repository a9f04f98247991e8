/*
 * Draws the bar above the opened dispatch: close, date, edit and the options menu. Each choice
 * goes out through `act`, and the bar itself changes nothing. The edit button and the menu get the
 * same tracker options, so both go by the same rules when the tracker arrives.
 */
import { IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { localDay } from "../../dispatch/record/localDay";
import type { TrackerOptions } from "../../dispatch/trackers/TrackerOptions";
import FaIcon from "../../ui/icons/FaIcon";
import { timeFrame } from "../cards/timeFrame";
import DispatchActionMenu from "./DispatchActionMenu";
import { DispatchDisplayRules, type DispatchMenuAction } from "./DispatchDisplayRules";

type Props = {
  /**
   * Undefined while it is being read and after it was deleted. The bar then has only the close
   * button, so the dialog can still be left.
   */
  dispatch?: Dispatch;
  trackerOptions?: TrackerOptions;
  /**
   * A call without an action means close, which is what the button at the start does.
   */
  act: (action?: DispatchMenuAction, id?: string) => void;
};

/** When it was, and what can be done with it. */
export default function DispatchDetailHeader({ dispatch, trackerOptions, act }: Props) {
  const { formatMessage } = useIntl();
  return (
    <header className="editor-header">
      <div className="editor-header-bar">
        <IconButton
          edge="start"
          className="detail-button"
          aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
          onClick={() => act()}
        >
          <FaIcon icon="fas fa-times" />
        </IconButton>
        <span className="detail-date">{dispatch && dateText(dispatch)}</span>
        {dispatch && DispatchDisplayRules.mayEdit(dispatch, trackerOptions) && (
          <IconButton
            className="detail-button"
            aria-label={formatMessage({ id: "dispatch.edit.editEntry", defaultMessage: "Edit" })}
            onClick={() => act("edit")}
          >
            <FaIcon icon="fal fa-edit" />
          </IconButton>
        )}
        {dispatch && <DispatchActionMenu dispatch={dispatch} trackerOptions={trackerOptions} act={act} />}
      </div>
    </header>
  );
}

/**
 * A dispatch with a time frame shows its day and that frame: in English, 10 March 2024 begins with
 * "Mar 10, 2024 | ". An empty or missing frame leaves the whole text to getDateDisplay.
 */
function dateText(dispatch: Dispatch): string | undefined {
  const time = timeFrame(dispatch, "-");
  return time
    ? `${dayjs(localDay(dispatch)).format("ll")} | ${time}`
    : DispatchDisplayRules.getDateDisplay(dispatch);
}
