import { ProgramTicketAdminService } from "../../core/entities/ProgramTicketAdminService";
import { PendingValues } from "../../core/saving/PendingValues";
import { notices } from "../../ui/notices/notices";

type TicketIds = readonly [id: string, userId: string, programKindId: string];

/** Which tickets wait to be used, until an admin cancels them. */
export const readyTickets = new PendingValues<boolean, TicketIds>({
  name: "tickets",
  read: async ([id]) =>
    (await ProgramTicketAdminService.Instance.searchTickets("ready")).some((ticket) => ticket.id === id),
  write: ([id, userId, programKindId]) =>
    ProgramTicketAdminService.Instance.cancel({ id, userId, programKindId }),
  tell: (failure) =>
    notices.fail(failure, {
      id: "tickets.not-canceled",
      defaultMessage: "The ticket could not be canceled. Please try again.",
    }),
});
