/*
 * Shows an options button and the dialog behind it, with a row for each action that
 * DispatchDisplayRules yields and the label toggles below. A chosen row goes through
 * runMenuAction, which gets the question for deleting and `act` as its way to show something.
 */
import { IconButton } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { TrackerOptions } from "../../dispatch/trackers/TrackerOptions";
import OptionsDialog from "../../ui/dialogs/OptionsDialog";
import FaIcon from "../../ui/icons/FaIcon";
import MenuRow from "../../ui/menus/MenuRow";
import { DispatchDisplayRules, type DispatchMenuAction } from "./DispatchDisplayRules";
import DispatchLabelToggles from "./DispatchLabelToggles";
import { runMenuAction } from "./runMenuAction";

type Props = {
  dispatch: Dispatch;
  trackerOptions?: TrackerOptions;
  /**
   * The id is that of another dispatch the action leads to, not the message id of a menu row.
   */
  act: (action: DispatchMenuAction, id?: string) => void;
};

/** All that somebody may do with the opened dispatch. */
export default function DispatchActionMenu({ dispatch, trackerOptions, act }: Props) {
  // The rows are worked out only while this is true, so each opening asks the rules afresh.
  const [isOpen, setOpen] = useState(false);
  const { formatMessage } = useIntl();
  const question = formatMessage({
    id: "confirm.delete",
    defaultMessage: "Are you sure you want to delete?",
  });
  // The menu closes only on a truthy result; otherwise it stays open and another row can be
  // chosen.
  const choose = (action: DispatchMenuAction) => {
    if (runMenuAction(action, dispatch, { question, show: act })) setOpen(false);
  };
  return (
    <>
      <IconButton
        edge="end"
        className="detail-button"
        aria-label={formatMessage({ id: "options.title", defaultMessage: "Options" })}
        aria-haspopup="dialog"
        onClick={() => setOpen(true)}
      >
        <FaIcon icon="fal fa-ellipsis-v" />
      </IconButton>
      <OptionsDialog show={isOpen} close={() => setOpen(false)}>
        {isOpen &&
          DispatchDisplayRules.getDispatchActions(dispatch, false, trackerOptions).map(
            ({ action, id, title, icon }) => (
              <MenuRow
                key={`${action} ${id}`}
                messageId={id}
                text={title}
                icon={icon}
                onClick={() => choose(action)}
              />
            ),
          )}
        <DispatchLabelToggles dispatch={dispatch} />
      </OptionsDialog>
    </>
  );
}
