/** Who takes part in programs, in which cohort and state, and the tickets that let people in. */
import { randomUUID } from "node:crypto";
import { enrol, enrolmentsOf, leaveProgram } from "../../enrolments";
import { Refusal } from "../../Refusal";
import type { Enrolment, Ticket } from "../../records";
import type { Caller } from "../Caller";
import type { Operations } from "../endpoint";
import { runRecord, ticketRecord } from "../programOperations";
import { find } from "./recordOperations";

/** Members stand in one cohort; trainers and observers have an entry for each of theirs. */
type OfParticipant = Pick<Enrolment, "userId" | "programId"> & Partial<Enrolment>;
type OfTicket = { id: string; userId: string; programKindId: string; programId?: string };

/**
 * The roles that addParticipant accepts.
 */
const roles = ["member", "trainer", "observer"];
/**
 * The states that updateParticipantState2 accepts.
 */
const states = ["active", "completed", "graduated", "withdrawn", "incomplete", "dropped", "refunded"];

/**
 * Never returns an empty list, which is why callers may take entries[0] without a test. Some call
 * it just for the refusal.
 */
function entriesOf({ org }: Caller, participant: OfParticipant): Enrolment[] {
  const entries = enrolmentsOf(org, participant);
  if (entries.length === 0) throw new Refusal("This person does not take part in the program");
  return entries;
}

/**
 * Changes the entry in place, so one from org.enrolments needs no storing afterwards. The id in
 * the reply is that of the person.
 */
function change(entry: Enrolment, changes: Partial<Enrolment>) {
  Object.assign(entry, changes, { updatedAt: new Date().toISOString() });
  return { id: entry.userId, result: true };
}

function participantRecord({ org }: Caller, entry: Enrolment) {
  // This find would throw for a missing program and fail the whole list; forget in the record
  // operations prevents that by dropping the enrolments of a deleted program.
  const run = find(org, "programs", entry.programId);
  const { name, baseName, startDate, cohortName } = runRecord(org, run, entry) as Record<string, unknown>;
  const person = org.members.get(entry.userId)?.person;
  const names = { firstName: person?.first, lastName: person?.last, displayName: person?.name };
  // The later spreads win, so the fields of the run replace those of the same name in the entry.
  // Names are undefined if the person is no member of the org.
  return { ...entry, ...names, name, baseName, startDate, cohortName };
}

/** A ticket moves on only from the state in which the client saw it. */
function moveTicket(
  caller: Caller,
  { id, userId }: OfTicket,
  from: Ticket["state"],
  changes: Partial<Ticket>,
) {
  // Id and person must both fit; a ticket of somebody else counts as missing.
  const ticket = caller.org.tickets.find((each) => each.id === id && each.userId === userId);
  if (!ticket) throw new Refusal("There is no such ticket");
  // Consuming a canceled ticket, for example, ends here with "The ticket is canceled".
  if (ticket.state !== from) throw new Refusal(`The ticket is ${ticket.state}`);
  Object.assign(ticket, changes, { updatedAt: new Date().toISOString() });
  return { id, result: true };
}

export const programOperations: Operations = {
  programCohorts({ programId }: { programId?: string }, { org }) {
    const entries = org.enrolments.filter((entry) => entry.programId === programId);
    // Counts the plain members without a cohort. It belongs to the program, so each of its cohorts
    // carries the same number.
    const dangling = entries.filter(({ cohortId, role }) => !cohortId && role === "member").length;
    return org.cohorts
      .filter((cohort) => cohort.programId === programId)
      .map((cohort) => {
        const own = entries.filter(({ cohortId }) => cohortId === cohort.id);
        const trainers = own.filter(({ role }) => role === "trainer").map(({ userId }) => userId);
        const memberCount = own.filter(({ role }) => role === "member").length;
        // The trainers are the ids of people joined by commas, or an empty string if there are
        // none.
        return { ...cohort, memberCount, trainers: trainers.join(","), dangling };
      });
  },

  addCohort({ programId, handle, name }: { programId: string; handle: string; name?: string }, { org }) {
    find(org, "programs", programId);
    const id = randomUUID();
    // An empty name falls back to the handle, too.
    org.cohorts.push({ id, programId, handle, name: name || handle, createdAt: new Date().toISOString() });
    return { id, result: true };
  },

  deleteCohort({ id }: { id: string }, { org }) {
    if (!org.cohorts.some((cohort) => cohort.id === id)) throw new Refusal("This cohort is gone");
    org.cohorts = org.cohorts.filter((cohort) => cohort.id !== id);
    // People stay in the program without a cohort, and programCohorts then counts the members
    // among them as dangling.
    for (const entry of org.enrolments) if (entry.cohortId === id) entry.cohortId = null;
    return { id, result: true };
  },

  programParticipants: ({ userId, programId }: Partial<OfParticipant>, caller) =>
    caller.org.enrolments
      .filter(
        (entry) => (!userId || entry.userId === userId) && (!programId || entry.programId === programId),
      )
      .map((entry) => participantRecord(caller, entry)),

  addParticipant({ userId, programId, role = "member" }: OfParticipant, caller) {
    const { org } = caller;
    if (!roles.includes(role)) throw new Refusal(`"${role}" is no role in a program`);
    find(org, "programs", programId);
    caller.memberOf(userId);
    // One entry in any role or cohort is enough for the refusal; further cohorts are added through
    // updateParticipant.
    if (enrolmentsOf(org, { userId, programId }).length > 0) {
      throw new Refusal("This person takes part already");
    }
    enrol(org, { userId, programId }, role);
    return { id: userId, result: true };
  },

  /** Whoever came by a ticket has it back, to start at another date. */
  removeParticipant(participant: OfParticipant, caller) {
    // Called for its refusal alone, before anything is removed.
    entriesOf(caller, participant);
    leaveProgram(caller.org, participant);
    const { userId, programId } = participant;
    const used = caller.org.tickets.filter(
      (ticket) => ticket.userId === userId && ticket.programId === programId,
    );
    // Puts the ticket back into the form that addProgramTicket gives it, so it can be consumed
    // again.
    for (const ticket of used) Object.assign(ticket, { state: "ready", programId: null, consumedAt: null });
    return { id: userId, result: true };
  },

  updateParticipant(args: OfParticipant, caller) {
    // A cohort left out becomes null and thus means the entry without a cohort.
    const { cohortId = null, role } = args;
    const { org } = caller;
    if (
      cohortId &&
      !org.cohorts.some(({ id, programId }) => id === cohortId && programId === args.programId)
    ) {
      throw new Refusal("The program has no such cohort");
    }
    const entries = entriesOf(caller, args);
    const free = entries.find((entry) => entry.role === "member");
    // Takes the entry already in the cohort, else the member entry, which moves there, else a copy
    // of the first one. A member in cohort A who is sent to B has one entry, now in B. A trainer
    // in A who is sent to B gets a second entry and keeps the first.
    const entry = entries.find((own) => own.cohortId === cohortId) ?? free ?? { ...entries[0]! };
    // Only the copy is not yet in the list. It is pushed as the same object that change then
    // alters.
    if (!entries.includes(entry)) org.enrolments.push(entry);
    return change(entry, { cohortId, role: role ?? entry.role });
  },

  clearParticipantCohort(args: OfParticipant, caller) {
    const entries = entriesOf(caller, args);
    const entry = entries.find(({ cohortId }) => cohortId === args.cohortId);
    if (!entry) throw new Refusal("This person is not in the cohort");
    // One entry stays: whoever leaves their last cohort still takes part.
    if (entries.length > 1) caller.org.enrolments.splice(caller.org.enrolments.indexOf(entry), 1);
    return change(entry, { cohortId: null });
  },

  updateParticipantState2({ state, stateDetail, comments, ...args }: OfParticipant, caller) {
    if (!state || !states.includes(state)) throw new Refusal(`"${state}" is no state of a participant`);
    const entries = entriesOf(caller, args);
    // Without a matching cohort the first entry takes the state.
    const entry = entries.find(({ cohortId }) => cohortId === args.cohortId) ?? entries[0]!;
    // A detail or comment left out is cleared, so nothing of the former state lingers.
    return change(entry, { state, stateDetail: stateDetail ?? null, comments: comments ?? null });
  },

  programTickets: ({ userId, programKindId, externalId }: Partial<Ticket>, caller) =>
    caller.org.tickets
      .filter(
        (ticket) =>
          (!userId || ticket.userId === userId) &&
          (!programKindId || ticket.programKindId === programKindId) &&
          (!externalId || ticket.externalId === externalId),
      )
      .map((ticket) => ticketRecord(caller, ticket)),

  programTicketSearch: ({ state }: { state?: string }, caller) =>
    caller.org.tickets
      .filter((ticket) => !state || ticket.state === state)
      .map((ticket) => ticketRecord(caller, ticket)),

  addProgramTicket({ userId, programKindId, externalId = null }: OfTicket & Partial<Ticket>, caller) {
    caller.memberOf(userId);
    find(caller.org, "programKinds", programKindId);
    const at = new Date().toISOString();
    const ticket = { userId, programKindId, externalId, programId: null, consumedAt: null };
    const id = randomUUID();
    // New tickets start as "ready", the state from which they can be canceled or consumed.
    caller.org.tickets.push({ ...ticket, id, state: "ready", createdAt: at, updatedAt: at });
    return { id, result: true };
  },

  cancelProgramTicket: (args: OfTicket, caller) => moveTicket(caller, args, "ready", { state: "canceled" }),

  consumeProgramTicket(args: OfTicket & { programId: string }, caller) {
    const { programId } = args;
    // Checked before the ticket moves; otherwise a missing program would use it up.
    find(caller.org, "programs", programId);
    const consumedAt = new Date().toISOString();
    const reply = moveTicket(caller, args, "ready", { state: "consumed", programId, consumedAt });
    // A ticket in the wrong state has thrown by now, so nobody is enrolled without one that was
    // ready.
    if (reply.result) enrol(caller.org, args);
    return reply;
  },

  freeProgramTicket(args: OfTicket, caller) {
    // Has to be read first, since moveTicket sets the programId to null and leaveProgram still
    // needs it.
    const programId = caller.org.tickets.find(({ id }) => id === args.id)?.programId;
    const reply = moveTicket(caller, args, "consumed", { state: "ready", programId: null, consumedAt: null });
    if (reply.result && programId) leaveProgram(caller.org, { userId: args.userId, programId });
    return reply;
  },
};
