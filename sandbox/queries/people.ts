import type { Enrolment, Member, Org, OrgRecord } from "../records";

/** Who asks, in which organisation, and what day it is there. */
export type Asker = {
  org: Org;
  member: Member;
  today: string;
  channelMembers: (channelId: string) => Iterable<string>;
  relatives: (personId: string) => Iterable<string>;
};

/** The ids of the records that a list names by id or handle; unknown ones are skipped. */
export function findRecords(records: OrgRecord[], items: string[]): Set<string> {
  const wanted = new Set(items);
  return new Set(
    records.filter(({ id, handle }) => wanted.has(id) || wanted.has(handle)).map(({ id }) => id),
  );
}

export function findPeople(org: Org, items: string[]): Set<string> {
  const found = new Set<string>();
  let byEmail: Map<string, string> | undefined;
  for (const item of items) {
    if (org.members.has(item)) found.add(item);
    else if (item.includes("@")) {
      byEmail ??= new Map([...org.members.values()].map(({ person }) => [person.email, person.id]));
      const id = byEmail.get(item.toLowerCase());
      if (id) found.add(id);
    }
  }
  return found;
}

/** The runs that a list names: by their own id or handle, or by that of their kind or cohort. */
export function findRuns(
  org: Org,
  owner: "program" | "kind" | "cohort" | "active",
  items: string[],
): Set<string> {
  if (owner === "cohort") {
    return new Set(org.cohorts.filter((cohort) => isNamed(cohort, items)).map(({ programId }) => programId));
  }
  if (owner === "kind") {
    const kinds = findRecords(org.records.programKinds, items);
    return new Set(
      org.records.programs.filter((run) => kinds.has(String(run.programKind))).map(({ id }) => id),
    );
  }
  return findRecords(org.records.programs, items);
}

function isNamed(record: { id: string; handle: string }, items: string[]): boolean {
  return items.includes(record.id) || items.includes(record.handle);
}

export function runsToday(run: OrgRecord | undefined, today: string): boolean {
  const start = String(run?.startDate ?? "");
  const days = (Date.parse(today) - Date.parse(start)) / 86_400_000;
  return days >= 0 && days < Number(run?.duration ?? 0);
}

function enrolled(org: Org, test: (entry: Enrolment) => boolean): Set<string> {
  return new Set(org.enrolments.filter(test).map(({ userId }) => userId));
}

export const memberOwners = [
  "user",
  "group",
  "channel",
  "managed",
  "user-label",
  "label",
  "program",
  "cohort",
  "kind",
  "active",
] as const;
export type MemberOwner = (typeof memberOwners)[number];

/** Who answers in the channels that members open from a managed one. */
export const handlersOf = (template?: OrgRecord): string[] =>
  (template?.handlers as string[] | undefined) ?? [];

/** The people that a list of groups, labels, programs and the like stands for. */
export function peopleOf(asker: Asker, owner: MemberOwner, items: string[]): Set<string> {
  const { org } = asker;
  const withAny = (records: OrgRecord[], idsOf: (member: Member) => Set<string>) => {
    const wanted = findRecords(records, items);
    const members = [...org.members.values()].filter((member) =>
      [...idsOf(member)].some((id) => wanted.has(id)),
    );
    return new Set(members.map(({ person }) => person.id));
  };
  switch (owner) {
    case "user":
      return findPeople(org, items);
    case "group":
      return withAny(org.records.groups, ({ groups }) => groups);
    case "label":
    case "user-label":
      return withAny(org.records.labels, ({ labels }) => labels);
    case "channel":
      return new Set(items.flatMap((id) => [...asker.channelMembers(id)]));
    case "managed": {
      const wanted = findRecords(org.records.managedChannels, items);
      const templates = org.records.managedChannels.filter(({ id }) => wanted.has(id));
      return new Set(templates.flatMap(handlersOf));
    }
    case "cohort": {
      const cohorts = new Set(org.cohorts.filter((cohort) => isNamed(cohort, items)).map(({ id }) => id));
      return enrolled(org, ({ cohortId }) => cohortId !== null && cohorts.has(cohortId));
    }
    default: {
      const runs = findRuns(org, owner, items);
      const running = new Set(
        org.records.programs
          .filter((run) => owner !== "active" || runsToday(run, asker.today))
          .map(({ id }) => id),
      );
      return enrolled(org, ({ programId }) => runs.has(programId) && running.has(programId));
    }
  }
}

export const ties = ["follower", "following", "direct", "related", "cohort", "program"] as const;

/** The people who stand in a relation to one person. */
export function peopleTiedTo(asker: Asker, tie: (typeof ties)[number], personId: string): Set<string> {
  const { org } = asker;
  switch (tie) {
    case "following":
      return org.follows.get(personId) ?? new Set();
    case "follower":
      return new Set([...org.follows].filter(([, followed]) => followed.has(personId)).map(([id]) => id));
    case "direct":
      return org.contacts.get(personId) ?? new Set();
    case "related":
      return new Set(asker.relatives(personId));
    default: {
      const own = org.enrolments.filter(({ userId }) => userId === personId);
      const shared = new Set(own.map((entry) => (tie === "cohort" ? entry.cohortId : entry.programId)));
      shared.delete(null);
      const mates = enrolled(org, (entry) => shared.has(tie === "cohort" ? entry.cohortId : entry.programId));
      mates.delete(personId);
      return mates;
    }
  }
}

/** People whose entries a trainer looks after. */
export function peopleTrainedBy(org: Org, trainerId: string): Set<string> {
  const runs = new Set(
    org.enrolments
      .filter(({ userId, role }) => userId === trainerId && role === "trainer")
      .map(({ programId }) => programId),
  );
  return enrolled(org, ({ programId, role }) => role === "member" && runs.has(programId));
}
