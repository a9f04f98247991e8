import { ProgramTicketAdminService } from "../../core/entities/ProgramTicketAdminService";
import { PendingValues } from "../../core/saving/PendingValues";
import { notices } from "../../ui/notices/notices";

type TicketIds = readonly [id: string, userId: string, programKindId: string];

/** What becomes of tickets that wait to be used, while admins cancel them: their holders can be faster. */
export const ticketStates = new PendingValues<string, TicketIds>({
  name: "tickets",
  async read([id, userId, programKindId], visit) {
    const filter = { userId, programKindId };
    const tickets = await visit.of(ProgramTicketAdminService.Instance).queryTickets(filter, {
      fetchPolicy: "no-cache",
    });
    return tickets.find((ticket) => ticket.id === id)?.state ?? "canceled";
  },
  write: ([id, userId, programKindId], _state, _now, visit) =>
    visit.of(ProgramTicketAdminService.Instance).cancel({ id, userId, programKindId }),
  tell: (failure) =>
    notices.fail(failure, {
      id: "tickets.not-canceled",
      defaultMessage: "The ticket could not be canceled. Please try again.",
    }),
});
