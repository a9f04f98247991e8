import { ProgramTicketAdminService } from "../../core/entities/ProgramTicketAdminService";
import type { Visit } from "../../core/server/Visit";
import { ticketStates } from "./ticketStates";

/** Gives the tickets back that were used for a run, once that is gone: their holders can choose another one. */
export async function ticketsOfRun(programId: string, visit: Visit): Promise<() => Promise<unknown>> {
  const findUsed = () => visit.of(ProgramTicketAdminService.Instance).searchTickets("consumed");
  const own = new Set(
    (await findUsed()).flatMap((ticket) => (ticket.programId === programId ? ticket.id! : [])),
  );
  return async () => {
    if (own.size === 0) return;
    // By now their holders may have used them for another run.
    const left = (await findUsed()).filter(
      (ticket) => own.has(ticket.id!) && (ticket.programId ?? programId) === programId,
    );
    await Promise.all(
      left.map(({ id, userId, programKindId }) =>
        ticketStates.change({ ids: [id!, userId!, programKindId!], from: "consumed", to: "ready" }, visit),
      ),
    );
  };
}
