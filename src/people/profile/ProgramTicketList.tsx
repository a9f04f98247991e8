import { dayjs } from "../../core/support/dates";
import { useLatest } from "../../core/support/useLatest";
import { memberPrograms } from "./memberPrograms";

/** The tickets with which a member can start programs. */
export default function ProgramTicketList({ userId }: { userId: string }) {
  const { data: tickets = [] } = useLatest(() => memberPrograms.tickets(userId), [userId]);
  return (
    <ul className="profile-list">
      {tickets.map(({ id, baseName, startDate, state }) => (
        <li key={id}>
          <strong>{baseName}</strong> {startDate && `starting ${dayjs(startDate).format("ll")}`} [{state}]
        </li>
      ))}
    </ul>
  );
}
