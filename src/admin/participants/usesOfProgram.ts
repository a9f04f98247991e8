import { ParticipantService } from "../../core/entities/ParticipantService";
import { ProgramAdminService } from "../../core/entities/ProgramAdminService";
import { type ProgramTicket, ProgramTicketAdminService } from "../../core/entities/ProgramTicketAdminService";
import { say } from "../../locales/say";

/** Whose days would be empty without a kind of program: its runs by name, and those who wait for one. */
export async function usesOfKind(programKindId: string): Promise<string[]> {
  const fresh = { fetchPolicy: "no-cache" } as const;
  const [programs, tickets] = await Promise.all([
    ProgramAdminService.Instance.listFetch({}, fresh),
    ProgramTicketAdminService.Instance.queryTickets({ programKindId }, fresh),
  ]);
  const stored = programs.data.programs ?? [];
  const runs = stored.filter(({ programKind }) => programKind === programKindId);
  const names = runs.map(({ name, startDate }) => name || startDate || "---").join(", ");
  // Whoever lost their program, as it was deleted, can choose another one with their ticket.
  const isFree = ({ state, programId }: ProgramTicket) =>
    state === "ready" || (state === "consumed" && !stored.some(({ id }) => id === programId));
  const open = tickets.filter(isFree).length;
  return [
    ...(runs.length > 0
      ? [say("admin.delete.runs", "These programs lose all their days: {names}.", { names })]
      : []),
    ...(open > 0
      ? [
          say(
            "admin.delete.tickets",
            "{count, plural, one {A ticket for it waits} other {# tickets for it wait}} to be used.",
            { count: open },
          ),
        ]
      : []),
  ];
}

export async function usesOfRun(programId: string): Promise<string[]> {
  const entries = await ParticipantService.Instance.listByProgram(programId);
  const count = new Set(entries.map(({ userId }) => userId)).size;
  if (count === 0) return [];
  return [
    say(
      "admin.delete.participants",
      "{count, plural, one {One person takes part} other {# people take part}} in it.",
      { count },
    ),
  ];
}
