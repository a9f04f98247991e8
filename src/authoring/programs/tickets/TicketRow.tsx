import { FormattedMessage } from "react-intl";
import type { ProgramTicket } from "../../../core/entities/ProgramTicketAdminService";
import { dayjs } from "../../../core/support/dates/dates";
import UserNameText from "../../../people/users/UserNameText";
import UserAvatar from "../../../ui/avatars/UserAvatar";
import ConfirmButton from "../../../ui/forms/ConfirmButton";

type Props = { ticket: ProgramTicket; onCancel: () => void };

const day = (date: string | null) => (date ? dayjs(date).format("ll") : "---");

export default function TicketRow({ ticket, onCancel }: Props) {
  const { userId, createdAt, lastLogin, baseName, state } = ticket;
  return (
    <div className="ticket-row">
      <UserAvatar id={userId} size={48} profilePopup />
      <UserNameText id={userId} className="text-truncate" />
      <span>{day(createdAt)}</span>
      <span>{day(lastLogin)}</span>
      <span>{baseName}</span>
      <span>
        <ConfirmButton
          size="small"
          onConfirm={onCancel}
          confirm={<FormattedMessage id="tickets.cancel" defaultMessage="Yes, cancel" />}
          keep={<FormattedMessage id="tickets.keep" defaultMessage="Keep" />}
        >
          <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
        </ConfirmButton>
      </span>
      <span>{state}</span>
    </div>
  );
}
