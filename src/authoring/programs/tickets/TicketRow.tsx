import { FormattedMessage } from "react-intl";
import type { ProgramTicket } from "../../../core/entities/ProgramTicketAdminService";
import { dayjs } from "../../../core/support/dates";
import UserNameText from "../../../people/users/UserNameText";
import TextLink from "../../../ui/components/TextLink";
import UserAvatar from "../../../ui/components/UserAvatar";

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
        <TextLink onClick={onCancel}>
          <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
        </TextLink>
      </span>
      <span>{state}</span>
    </div>
  );
}
