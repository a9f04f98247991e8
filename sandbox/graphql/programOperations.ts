/** Program runs, who takes part in them, and tickets. */

import { enrol } from "../enrolments";
import { runsToday } from "../queries/people";
import { selectRecords } from "../queries/recordQueries";
import { selectEnrolments } from "../queries/userQuery";
import { Refusal } from "../Refusal";
import type { Enrolment, Org, OrgRecord } from "../records";
import { granted } from "../rights";
import type { Caller } from "./Caller";
import type { Operations } from "./endpoint";

function kindOf(org: Org, run: OrgRecord): OrgRecord | undefined {
  return org.records.programKinds.find(({ id }) => id === run.programKind);
}

export function runRecord(org: Org, run: OrgRecord, enrolment?: Enrolment) {
  const kind = kindOf(org, run);
  const cohort = org.cohorts.find(({ id }) => id === enrolment?.cohortId);
  return {
    ...run,
    baseName: kind?.name,
    baseHandle: kind?.handle,
    baseDocument: kind?.document,
    programGroup: kind?.programGroup,
    priority: kind?.priority,
    color: kind?.color,
    cohortId: cohort?.id ?? null,
    cohortName: cohort?.name ?? null,
  };
}

function programsOf(org: Org, personId: string) {
  return org.enrolments
    .filter(({ userId, role }) => userId === personId && role === "member")
    .flatMap((enrolment) => {
      const run = org.records.programs.find(({ id }) => id === enrolment.programId);
      return run ? [runRecord(org, run, enrolment)] : [];
    });
}

/** Day `duration` of a run that starts on day 1. */
function lastDay(run: OrgRecord): string {
  const start = Date.parse(String(run.startDate));
  return new Date(start + (Number(run.duration) - 1) * 86_400_000).toISOString().slice(0, 10);
}

function enrolmentRecord(org: Org, enrolment: Enrolment) {
  const { programId, userId, role, state, createdAt, updatedAt } = enrolment;
  const run = org.records.programs.find(({ id }) => id === programId)!;
  const { id: _, cohortName, cohortId, ...rest } = runRecord(org, run, enrolment);
  const member = org.members.get(userId);
  const others = org.enrolments.filter((other) => other.userId === userId);
  const isSameKind = (other: Enrolment) =>
    org.records.programs.find(({ id }) => id === other.programId)?.programKind === run.programKind;
  const isDone = (other: Enrolment) => other.state === "completed" || other.state === "graduated";
  const isIncomplete = (other: Enrolment) => other.state === "incomplete" || other.state === "dropped";
  return {
    ...rest,
    id: `${programId.slice(0, 18)}${userId.slice(18)}`,
    programId,
    userId,
    role,
    state,
    cohortId,
    cohortName,
    createdAt,
    updatedAt,
    endDate: lastDay(run),
    userName: member?.person.name,
    email: member?.person.email,
    orgStatus: member?.externalStatus,
    userYear: new Date(member?.createdAt ?? createdAt).getFullYear(),
    allProgramCompletions: others.filter(isDone).length,
    allProgramIncomplete: others.filter(isIncomplete).length,
    sameProgramCompletions: others.filter((other) => isDone(other) && isSameKind(other)).length,
    sameProgramIncomplete: others.filter((other) => isIncomplete(other) && isSameKind(other)).length,
  };
}

export function ticketRecord({ org, platform }: Caller, ticket: Org["tickets"][number]) {
  const kind = org.records.programKinds.find(({ id }) => id === ticket.programKindId);
  const run = org.records.programs.find(({ id }) => id === ticket.programId);
  const entry = org.enrolments.find(
    ({ userId, programId }) => userId === ticket.userId && programId === ticket.programId,
  );
  return {
    ...ticket,
    name: run?.name ?? kind?.name,
    baseName: kind?.name,
    baseHandle: kind?.handle,
    color: kind?.color,
    duration: kind?.duration,
    startDate: run?.startDate,
    lastLogin: platform.people.get(ticket.userId)?.lastSignInAt,
    participationRole: entry?.role,
    participationProgramId: entry?.programId,
    participationState: entry?.state,
  };
}

export const programOperations: Operations = {
  programs: (_: unknown, { org, person }) => programsOf(org, person.id),

  programsForUser({ id }: { id: string }, caller) {
    const runs = programsOf(caller.org, caller.memberOf(id).person.id);
    return runs.map((run) => ({ ...run, document: null, baseDocument: null }));
  },

  userInProgress({ id }: { id: string }, caller) {
    const { org, platform, today } = caller;
    caller.memberOf(id);
    return org.enrolments.flatMap((enrolment) => {
      const run = org.records.programs.find((record) => record.id === enrolment.programId);
      if (enrolment.userId !== id || enrolment.state !== "active" || !runsToday(run, today)) return [];
      const trainers = org.enrolments
        .filter(({ programId, role }) => programId === enrolment.programId && role === "trainer")
        .map(({ userId, role }) => ({ userId, userName: platform.people.get(userId)?.name, role }));
      return [{ ...runRecord(org, run!, enrolment), trainers, state: enrolment.state, role: enrolment.role }];
    });
  },

  programQuery({ query }: { query?: string }, { org, asker }) {
    const entries = selectEnrolments(query, asker).map((enrolment) => enrolmentRecord(org, enrolment));
    const pageInfo = { count: entries.length, hasNextPage: false, startCursor: "", priorCursor: "" };
    return { entries, pageInfo, elapsedTime: 0 };
  },

  programCountQuery: ({ query }: { query?: string }, { asker }) => ({
    entity: "program",
    count: selectEnrolments(query, asker).length,
  }),

  programKind: ({ query }: { query: string }, { org }) => selectRecords(query, org.records.programKinds),

  eligiblePrograms: (_: unknown, { org, member }) =>
    granted(org, member, "program-kind", org.records.programKinds).filter(
      ({ status }) => status === "active",
    ),

  getAvailablePrograms: ({ id }: { id?: string }, { org, today }) =>
    org.records.programs
      .filter((run) => run.status === "active" && run.programKind === id && String(run.startDate) > today)
      .map((run) => runRecord(org, run)),

  programTickets: (_: unknown, caller) =>
    caller.org.tickets
      .filter(({ userId }) => userId === caller.person.id)
      .map((ticket) => ticketRecord(caller, ticket)),

  programJoin({ programId }: { programId: string }, caller) {
    const { org, member } = caller;
    const run = org.records.programs.find(({ id }) => id === programId);
    const isOpen = granted(org, member, "program-kind", org.records.programKinds).some(
      ({ id }) => id === run?.programKind,
    );
    if (!isOpen) throw new Refusal("Your groups may not join this program");
    join(caller, programId);
    return { result: true };
  },

  programDrop({ programId }: { programId: string }, caller) {
    leave(caller, programId);
    return { result: true };
  },

  programTicketConsume({ id, programId }: { id: string; programId: string }, caller) {
    const ticket = ownTicket(caller, id);
    if (ticket.state === "canceled") throw new Refusal("This ticket was cancelled");
    // Whoever lost their program, as it was deleted, chooses another one.
    if (ticketRecord(caller, ticket).participationProgramId) throw new Refusal("The ticket was used already");
    join(caller, programId);
    Object.assign(ticket, { state: "consumed", programId, consumedAt: new Date().toISOString() });
    return { result: true };
  },

  programTicketFree({ id, programId }: { id: string; programId: string }, caller) {
    const ticket = ownTicket(caller, id);
    leave(caller, programId);
    Object.assign(ticket, { state: "ready", programId: null, consumedAt: null });
    return { result: true };
  },
};

function join({ org, person, today }: Caller, programId: string): void {
  const run = org.records.programs.find(({ id }) => id === programId);
  if (run?.status !== "active" || String(run.startDate) <= today)
    throw new Refusal("This program can't be joined any more");
  enrol(org, { userId: person.id, programId });
}

function leave({ org, person }: Caller, programId: string): void {
  org.enrolments = org.enrolments.filter(
    (other) => other.userId !== person.id || other.programId !== programId || other.role !== "member",
  );
}

function ownTicket({ org, person }: Caller, ticketId: string): Org["tickets"][number] {
  const ticket = org.tickets.find(({ id, userId }) => id === ticketId && userId === person.id);
  if (!ticket) throw new Refusal("There is no such ticket");
  return ticket;
}
