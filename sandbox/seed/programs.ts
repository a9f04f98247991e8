import { idOf } from "../ids";
import { shiftDay } from "../queries/days";
import type { Cohort, Enrolment, Member, Org, OrgRecord } from "../records";
import { newRecord } from "./newRecord";
import type { OrgStory, ProgramStory } from "./stories/OrgStory";

/** The plan of a program kind: what to do each day, and one thing a week. */
function planOf({ duration, days, daily, weekly }: ProgramStory, trackers: Map<string, string>) {
  const variant = ({ tracker, title }: ProgramStory["weekly"], dateMatch: string) => ({
    handle: tracker,
    title,
    action: "dispatch",
    dateMatch,
    tracker: trackers.get(tracker),
    filter: trackers.get(tracker),
  });
  const task = ({ tracker, title, icon }: ProgramStory["weekly"]) => ({
    variant: tracker,
    title,
    taskIcon: `far ${icon}`,
    taskIconComplete: "fas fa-check-circle",
  });
  return {
    variants: [...daily.map((each) => variant(each, "YYYY-MM-DD")), variant(weekly, "YYYY-WW")],
    days: Array.from({ length: duration }, (_, index) => ({
      title: days[index % days.length],
      singleTitle: "Today",
      groupTitle: "This week",
      single: daily.map(task),
      grouped: index % 7 === 0 ? [{ ...task(weekly), count: 1, cronMask: "* * * * *" }] : [],
      gradientStart: "#2a9d8f",
      gradientEnd: "#86bbd8",
    })),
    pre: { single: [{ ...task(daily[0]!), title: "Say hello", taskIcon: "far fa-hand-paper" }], grouped: [] },
    program: {},
  };
}

type ProgramSeeds = {
  programKinds: OrgRecord[];
  programs: OrgRecord[];
  cohorts: Cohort[];
  enrolments: Enrolment[];
};

/** Two programs: one that runs now, an earlier run of it, and one that starts next month. */
export function seedPrograms(
  orgKey: string,
  { programs }: OrgStory,
  coach: Member,
  members: Member[],
  trackers: Map<string, string>,
  today: string,
): ProgramSeeds {
  const kind = (program: ProgramStory, priority: number) => {
    const { handle, name, duration, color, sku, description } = program;
    return newRecord(`${orgKey}/kind`, handle, name, {
      duration,
      color,
      sku,
      description,
      priority,
      document: JSON.stringify(planOf(program, trackers)),
      programGroup: "coaching",
      signUpWindow: 21,
      dropGracePeriod: 7,
      catalogRules: "{}",
    });
  };
  const main = kind(programs.main, 1);
  const short = kind(programs.short, 2);
  const run = (base: OrgRecord, handle: string, name: string, startDate: string) =>
    newRecord(`${orgKey}/program`, handle, name, {
      programKind: base.id,
      duration: base.duration,
      startDate,
      mode: "fixed",
      document: "{}",
    });
  const current = run(main, "now", `${main.name}, this group`, shiftDay(today, -30, "day"));
  const earlier = run(main, "before", `${main.name}, first group`, shiftDay(today, -150, "day"));
  const next = run(short, "next", `${short.name}, next group`, shiftDay(today, 24, "day"));

  const cohort = (programId: string, handle: string, name: string): Cohort => ({
    id: idOf(`${orgKey}/cohort/${handle}`),
    programId,
    name,
    handle,
    createdAt: `${shiftDay(today, -40, "day")}T09:00:00.000Z`,
  });
  const cohorts = [
    cohort(current.id, "early-birds", "Early birds"),
    cohort(current.id, "night-owls", "Night owls"),
    cohort(earlier.id, "pioneers", "Pioneers"),
  ];
  const enrol = (
    programId: string,
    { person }: Member,
    cohortId: string | null,
    state = "active",
    role: Enrolment["role"] = "member",
  ): Enrolment => {
    const at = `${shiftDay(today, -35, "day")}T10:00:00.000Z`;
    return {
      programId,
      userId: person.id,
      cohortId,
      role,
      state,
      stateDetail: null,
      comments: null,
      createdAt: at,
      updatedAt: at,
    };
  };
  const enrolments = [
    ...[current, earlier, next].map(({ id }) => enrol(id, coach, null, "active", "trainer")),
    ...members.slice(0, 18).map((member, index) => enrol(current.id, member, cohorts[index % 2]!.id)),
    ...members
      .slice(6, 16)
      .map((member, index) =>
        enrol(earlier.id, member, cohorts[2]!.id, index === 4 ? "dropped" : "completed"),
      ),
    ...members.slice(0, 5).map((member) => enrol(next.id, member, null)),
  ];
  return { programKinds: [main, short], programs: [current, earlier, next], cohorts, enrolments };
}

export function seedTickets(org: Org, members: Member[]): Org["tickets"] {
  const [, short] = org.records.programKinds as [OrgRecord, OrgRecord];
  return members.slice(0, 4).map(({ person }, index) => ({
    id: idOf(`${org.id}/ticket/${person.id}`),
    userId: person.id,
    programKindId: short.id,
    programId: null,
    state: index === 3 ? "canceled" : "ready",
    externalId: `ORDER-${1041 + index}`,
    consumedAt: null,
    createdAt: org.records.programs[0]!.createdAt,
    updatedAt: org.records.programs[0]!.createdAt,
  }));
}
