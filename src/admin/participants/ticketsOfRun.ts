import { ProgramTicketAdminService } from "../../core/entities/ProgramTicketAdminService";
import type { Visit } from "../../core/server/Visit";
import { ticketStates } from "./ticketStates";

/** Gives the tickets back that were used for a run, once that is gone: their holders can choose another one. */
export async function ticketsOfRun(programId: string, visit: Visit): Promise<() => Promise<unknown>> {
  const used = await visit.of(ProgramTicketAdminService.Instance).searchTickets("consumed");
  const own = used.filter((ticket) => ticket.programId === programId);
  return () =>
    Promise.all(
      own.map(({ id, userId, programKindId }) =>
        ticketStates.change({ ids: [id!, userId!, programKindId!], from: "consumed", to: "ready" }, visit),
      ),
    );
}
