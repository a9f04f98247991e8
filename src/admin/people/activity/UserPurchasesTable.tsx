import {
  type ProgramTicket,
  ProgramTicketAdminService,
} from "../../../core/entities/ProgramTicketAdminService";
import { useLatest } from "../../../core/support/state/useLatest";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import ColumnTable, { type Column } from "../ColumnTable";
import { shortDay } from "./shortDay";

const columns: readonly Column<ProgramTicket>[] = [
  { id: "admin.user.program", text: "Program", of: ({ baseName }) => baseName },
  { id: "admin.user.instance", text: "Instance", of: ({ name }) => name },
  { id: "admin.externalId", text: "External id", of: ({ externalId }) => externalId },
  { id: "admin.module.startDate", text: "Start date", of: ({ startDate }) => startDate },
  { id: "admin.user.state", text: "State", of: ({ state }) => state },
  { id: "admin.user.redeemedAt", text: "Redeemed at", of: ({ consumedAt }) => shortDay(consumedAt) },
  { id: "admin.module.created", text: "Created", of: ({ createdAt }) => shortDay(createdAt) },
  { id: "inbox.last.updated", text: "last update", of: ({ updatedAt }) => shortDay(updatedAt) },
];

/** A person's tickets for programs, bought or given. */
export default function UserPurchasesTable({ userId }: { userId: string }) {
  const tickets = useLatest(() => ProgramTicketAdminService.Instance.queryTickets({ userId }), [userId]);
  return <WhenLoaded of={tickets}>{(rows) => <ColumnTable rows={rows} columns={columns} />}</WhenLoaded>;
}
