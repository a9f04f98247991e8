import type { Enrolment, Org } from "./records";

type Participation = Pick<Enrolment, "userId" | "programId">;

const isOf =
  ({ userId, programId }: Participation) =>
  (entry: Enrolment): boolean =>
    entry.userId === userId && entry.programId === programId;

/** A person has one entry in a program; only trainers and observers have one for each of their cohorts. */
export function enrolmentsOf(org: Org, participation: Participation): Enrolment[] {
  return org.enrolments.filter(isOf(participation));
}

/** Joining again, as after a lost answer, changes nothing. */
export function enrol(org: Org, participation: Participation, role: Enrolment["role"] = "member"): void {
  if (org.enrolments.some(isOf(participation))) return;
  const { userId, programId } = participation;
  const at = new Date().toISOString();
  const blank = { cohortId: null, state: "active", stateDetail: null, comments: null };
  org.enrolments.push({ userId, programId, role, ...blank, createdAt: at, updatedAt: at });
}

export function leaveProgram(org: Org, participation: Participation): void {
  const isLeaving = isOf(participation);
  org.enrolments = org.enrolments.filter((entry) => !isLeaving(entry));
}
