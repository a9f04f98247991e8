/*
 * Draws one person of an event as a row of face, name and muted role. The role's text is looked up
 * under an id made from the payload, as in "dispatch.action.event.leader", with the payload itself
 * as the default text.
 */
import { IconButton } from "@mui/material";
import { FormattedMessage, useIntl } from "react-intl";
import UserNameText from "../../people/users/UserNameText";
import UserAvatar from "../../ui/avatars/UserAvatar";
import FaIcon from "../../ui/icons/FaIcon";
import "./detail.css";

type DispatchActionEventRowProps = {
  userId: string;
  /** The event by which the person takes part: "participant", "organizer" or "leader". */
  payload: string;
  /**
   * Without it the row has no button. It gets the row's own userId, so one handler can serve a
   * whole list.
   */
  onRemove?: (userId: string) => void;
};

export default function DispatchActionEventRow({ userId, payload, onRemove }: DispatchActionEventRowProps) {
  const { formatMessage } = useIntl();
  return (
    <div className="event-row">
      <UserAvatar id={userId} size={24} profilePopup />
      <span>
        <UserNameText id={userId} />
      </span>
      <span className="text-muted">
        <FormattedMessage id={`dispatch.action.event.${payload}`} defaultMessage={payload} />
      </span>
      {onRemove && (
        <IconButton
          aria-label={formatMessage({ id: "button.remove", defaultMessage: "Remove" })}
          onClick={() => onRemove(userId)}
        >
          <FaIcon icon="fal fa-trash text-danger" />
        </IconButton>
      )}
    </div>
  );
}
