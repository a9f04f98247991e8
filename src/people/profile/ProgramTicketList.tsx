import { FormattedMessage } from "react-intl";
import { ProgramTicketAdminService } from "../../core/entities/ProgramTicketAdminService";
import { dayjs } from "../../core/support/dates/dates";
import { useLatest } from "../../core/support/state/useLatest";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";

/** The tickets with which a member can start programs. */
export default function ProgramTicketList({ userId }: { userId: string }) {
  const { data: tickets, error, retry } = useLatest(() => loadTickets(userId), [userId]);
  if (!tickets) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;
  if (tickets.length === 0)
    return (
      <Empty
        icon="ticket"
        title={<FormattedMessage id="programs.no-tickets" defaultMessage="No tickets" />}
      />
    );
  return (
    <ul className="profile-list">
      {tickets.map(({ id, baseName, startDate, state }) => (
        <li key={id}>
          <strong>{baseName}</strong>{" "}
          {startDate && (
            <FormattedMessage
              id="programs.starting"
              defaultMessage="starting {date}"
              values={{ date: dayjs(startDate).format("ll") }}
            />
          )}{" "}
          [{state}]
        </li>
      ))}
    </ul>
  );
}

/** The member may have used one since they were read last. */
const loadTickets = (userId: string) =>
  ProgramTicketAdminService.Instance.queryTickets({ userId }, { fetchPolicy: "network-only" });
