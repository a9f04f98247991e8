import { idOf } from "../ids";
import { shiftDay } from "../queries/days";
import type { Cohort, Enrolment, Member, Org, OrgRecord } from "../records";
import { newRecord } from "./newRecord";

const titles = ["Arrive", "Drink", "Move", "Sleep", "Cook", "Rest", "Look back"];

/** The plan of a program kind: each day with one or two things to do. */
function planOf(duration: number, trackers: Map<string, string>) {
  const variants = [
    { handle: "mood", title: "Mood check-in", tracker: "mood", action: "dispatch" },
    { handle: "move", title: "Move", tracker: "workout", action: "dispatch" },
    {
      handle: "photo",
      title: "Weekly photo",
      tracker: "weeklyPhoto",
      action: "dispatch",
      dateMatch: "YYYY-WW",
    },
  ].map(({ tracker, ...variant }) => ({
    dateMatch: "YYYY-MM-DD",
    ...variant,
    tracker: trackers.get(tracker),
    filter: trackers.get(tracker),
  }));
  const task = (variant: string, title: string, icon: string) => ({
    variant,
    title,
    taskIcon: `far ${icon}`,
    taskIconComplete: "fas fa-check-circle",
  });
  const days = Array.from({ length: duration }, (_, index) => ({
    title: titles[index % titles.length],
    singleTitle: "Today",
    groupTitle: "This week",
    single: [
      task("mood", "How are you today?", "fa-smile"),
      task("move", "Move for 20 minutes", "fa-running"),
    ],
    grouped:
      index % 7 === 0
        ? [{ ...task("photo", "Weekly photo", "fa-camera"), count: 1, cronMask: "* * * * *" }]
        : [],
    gradientStart: "#2a9d8f",
    gradientEnd: "#86bbd8",
  }));
  return {
    variants,
    days,
    pre: { single: [task("mood", "Say hello", "fa-hand-paper")], grouped: [] },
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
  coach: Member,
  members: Member[],
  trackers: Map<string, string>,
  today: string,
): ProgramSeeds {
  const kind = (handle: string, name: string, duration: number, fields: Partial<OrgRecord>) =>
    newRecord(`${orgKey}/kind`, handle, name, {
      duration,
      document: JSON.stringify(planOf(duration, trackers)),
      programGroup: "coaching",
      signUpWindow: 21,
      dropGracePeriod: 7,
      catalogRules: "{}",
      ...fields,
    });
  const lighter = kind("lighter", "Lighter in twelve weeks", 84, {
    color: "#2a9d8f",
    priority: 1,
    sku: "LIGHT-12",
    description: "Small steps in food, movement and sleep, with a coach at your side.",
  });
  const calm = kind("calm", "Four calm weeks", 28, {
    color: "#6d597a",
    priority: 2,
    sku: "CALM-4",
    description: "Ten minutes a day against the noise.",
  });
  const run = (base: OrgRecord, handle: string, name: string, startDate: string) =>
    newRecord(`${orgKey}/program`, handle, name, {
      programKind: base.id,
      duration: base.duration,
      startDate,
      mode: "fixed",
      document: "{}",
    });
  const current = run(lighter, "lighter-now", "Lighter, this season", shiftDay(today, -30, "day"));
  const earlier = run(lighter, "lighter-before", "Lighter, last season", shiftDay(today, -150, "day"));
  const next = run(calm, "calm-next", "Four calm weeks, next month", shiftDay(today, 24, "day"));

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
  return { programKinds: [lighter, calm], programs: [current, earlier, next], cohorts, enrolments };
}

export function seedTickets(org: Org, members: Member[]): Org["tickets"] {
  const calm = org.records.programKinds.find(({ handle }) => handle === "calm")!;
  return members.slice(0, 4).map(({ person }, index) => ({
    id: idOf(`${org.id}/ticket/${person.id}`),
    userId: person.id,
    programKindId: calm.id,
    programId: null,
    state: index === 3 ? "canceled" : "ready",
    externalId: `ORDER-${1041 + index}`,
    consumedAt: null,
    createdAt: org.records.programs[0]!.createdAt,
    updatedAt: org.records.programs[0]!.createdAt,
  }));
}
