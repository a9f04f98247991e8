/*
 * Builds the demo programs of an organisation: kinds with a plan in JSON, dated runs of them,
 * cohorts, and the enrolments of coach and members. `seedPrograms` goes in that order because each
 * step needs ids of the one before. Inside a plan, a task's `variant` names the `handle` of an
 * entry in `variants`, and tracker handles become ids through the `trackers` map. Dates are
 * counted from `today`, so the current run is under way whenever the data is made. `seedTickets`
 * comes afterwards and reads the finished records back from the organisation.
 */
import { idOf } from "../ids";
import { shiftDay } from "../queries/days";
import type { Cohort, Enrolment, Member, Org, OrgRecord } from "../records";
import { guidedTasks } from "./exercises";
import { newRecord } from "./newRecord";
import type { OrgStory, ProgramStory } from "./stories/OrgStory";

const daysPerWeek = 7;
/**
 * `$span` is plain text here, not a template, and goes into the plan as it stands.
 */
const dispatchesOfMember = [{ id: "entries", query: "current user, all trackers from $span" }];

/** Guided tasks have the names of their content; what is only written down stays apart from them. */
const writingOf = (tracker: string) => `write-${tracker}`;

type GuidedTask = (typeof guidedTasks)[number];
const guidedItem = ({ handle, title }: GuidedTask) => ({ variant: handle, title, taskIcon: "far fa-play" });
/**
 * A tracker handle that is not in the map gives undefined, and JSON.stringify then drops `tracker`
 * and `filter` without an error. The handles in the guided tasks therefore have to match those of
 * the story's trackers.
 */
const guidedVariants = (trackers: Map<string, string>) =>
  guidedTasks.map(({ handle, title, tracker }) => ({
    handle,
    description: title,
    dateMatch: "YYYY-MM-DD",
    tracker: trackers.get(tracker),
    filter: trackers.get(tracker),
  }));

/**
 * The first guided task is the workout by position alone, so reordering the list changes what is
 * repeated day after day. At least one more must follow it: with no other tasks the remainder
 * below is NaN and the lookup finds nothing to read a tracker from.
 */
const [workout, ...otherTasks] = guidedTasks as [GuidedTask, ...GuidedTask[]];

/** An entry completes every task of its tracker that day, so no day has two of them. */
function tasksOfDay(index: number): GuidedTask[] {
  // The other tasks take turns: with three of them, day index 4 gets the one at 1. If it shares
  // the workout's tracker it stands alone that day.
  const other = otherTasks[index % otherTasks.length]!;
  return other.tracker === workout.tracker ? [other] : [workout, other];
}

/** The plan of a program kind: what to do each day, one thing a week, and a note to read that opens in its week. */
function planOf(
  orgKey: string,
  { duration, days, daily, weekly, color }: ProgramStory,
  trackers: Map<string, string>,
  pictures: readonly string[],
) {
  // Two entries below reuse this and then replace its handle: "hello" is entered with the first
  // daily tracker and "ahead" with the weekly one. The new `handle` has to come after the spread,
  // or the tasks of those names would find no variant.
  const variant = ({ tracker, title }: ProgramStory["weekly"], dateMatch: string) => ({
    handle: writingOf(tracker),
    description: title,
    action: "dispatch",
    dateMatch,
    tracker: trackers.get(tracker),
    filter: trackers.get(tracker),
  });
  // Both this and `variant` take the name from `writingOf`, which is what ties a task to its
  // tracker.
  const task = ({ tracker, title, icon }: ProgramStory["weekly"]) => ({
    variant: writingOf(tracker),
    title,
    taskIcon: `far ${icon}`,
    taskIconComplete: "fas fa-check",
  });
  const hello = { variant: "hello", title: "Say hello to your coach", taskIcon: "far fa-hand-paper" };
  const ahead = { variant: "ahead", title: "Choose your reward", subtitle: "Something to look forward to" };
  const lesson = {
    variant: "lesson",
    title: "Why small steps last",
    subtitle: "Small steps",
    taskImage: { url: pictures[0] },
  };
  // There is one day for each of `duration`, while titles and pictures start again when they run
  // out. In a plan of 14 days the lesson falls on indexes 0 and 7 and the reward on 5 and 12.
  // `pictures` must not be empty, or the cards lose their `url` in the JSON.
  return {
    variants: [
      { handle: "lesson", tracker: trackers.get("lesson"), filter: trackers.get("lesson") },
      ...daily.map((each) => variant(each, "YYYY-MM-DD")),
      variant(weekly, "YYYY-WW"),
      { ...variant(daily[0]!, "*"), handle: "hello" },
      { ...variant(weekly, "YYYY-MM-DD"), handle: "ahead", lock: "period:P1D" },
      ...guidedVariants(trackers),
    ],
    days: Array.from({ length: duration }, (_, index) => ({
      id: idOf(`${orgKey}/layout/small-steps`),
      title: days[index % days.length],
      singleTitle: days[index % days.length],
      single: [
        ...(index % daysPerWeek === 0 ? [lesson] : []),
        ...daily.map(task),
        ...tasksOfDay(index).map(guidedItem),
        ...(index % daysPerWeek === 5
          ? [{ ...ahead, taskIcon: "far fa-gift", taskIconComplete: "fas fa-gift" }]
          : []),
      ],
      grouped: [{ ...task(weekly), count: 1, cronMask: "* * * * *" }],
      cardImage: { url: pictures[index % pictures.length] },
      gradientStart: color,
      gradientEnd: "#264653",
    })),
    pre: { single: [hello], grouped: [] },
    program: {
      title: "Day $day",
      lock: "period:P3D",
      lockFor: "users",
      dashboard: { primary: idOf(`${orgKey}/layout/program-week`) },
    },
    stats: [
      ...daily.map(({ tracker, title, icon }) => ({
        icon: `far ${icon}`,
        title,
        trackers: [tracker],
        progress: "days",
      })),
      { icon: `far ${weekly.icon}`, title: weekly.title, trackers: [weekly.tracker] },
    ],
    dataSources: dispatchesOfMember,
  };
}

/** What is offered on days without a program. */
function seriesPlan(
  orgKey: string,
  { programs, pages }: OrgStory,
  trackers: Map<string, string>,
  picture: string,
) {
  // The series borrows its tasks from the main program, so a change there shows up here as well.
  const { daily, weekly } = programs.main;
  const items = [...daily, weekly];
  // At least one page is needed, since its handle and name are read below without a check.
  const [toRead] = pages;
  // There are as many days as other guided tasks, so each of these gets one day. `mode.count` is
  // taken from the same list and has to stay equal to the number of days.
  return {
    variants: [
      ...items.map(({ tracker, title }) => ({
        handle: writingOf(tracker),
        description: title,
        action: "dispatch",
        tracker: trackers.get(tracker),
        filter: trackers.get(tracker),
      })),
      ...guidedVariants(trackers),
      { handle: "read-page", action: "wiki", actionId: idOf(`${orgKey}/page/${toRead!.handle}`) },
      { handle: "wish", action: "form", actionId: idOf(`${orgKey}/layout/first-visit`) },
    ],
    days: otherTasks.map((_, index) => ({
      id: idOf(`${orgKey}/layout/guided`),
      title: "A good day",
      singleTitle: "TODAY",
      single: [
        ...items.map(({ tracker, title, icon }) => ({
          variant: writingOf(tracker),
          title,
          taskIcon: `far ${icon}`,
        })),
        ...tasksOfDay(index).map(guidedItem),
        { variant: "read-page", title: toRead!.name, taskIcon: "far fa-book" },
        { variant: "wish", title: "First visit", taskIcon: "far fa-seedling" },
      ],
    })),
    options: {
      cards: { path: picture, format: "YYYY-MM-DD" },
      mode: { query: "DDD", count: otherTasks.length, hash: "1" },
    },
    dataSources: dispatchesOfMember,
  };
}

/** Everybody sees the programs and may join them. */
const catalogRules = JSON.stringify({
  rules: [{ name: "Everybody", show: true, dates: true, join: true, noUpcoming: "The next dates come soon" }],
});

type ProgramSeeds = {
  programKinds: OrgRecord[];
  programs: OrgRecord[];
  cohorts: Cohort[];
  enrolments: Enrolment[];
};

/** A program in its second week, an earlier run of it and the next ones, another kind to begin, and a daily series. */
export function seedPrograms(
  orgKey: string,
  story: OrgStory,
  coach: Member,
  members: Member[],
  trackers: Map<string, string>,
  today: string,
  pictures: readonly string[],
): ProgramSeeds {
  const { programs } = story;
  // The plan is stored as a string, so later changes to the story or the trackers do not reach it.
  const kind = (program: ProgramStory, priority: number) => {
    const { handle, name, duration, color, sku, description } = program;
    return newRecord(`${orgKey}/kind`, handle, name, {
      duration,
      color,
      sku,
      description,
      priority,
      document: JSON.stringify(planOf(orgKey, program, trackers, pictures)),
      programGroup: "coaching",
      signUpWindow: 21,
      dropGracePeriod: 7,
      catalogRules,
    });
  };
  const main = kind(programs.main, 1);
  const short = kind(programs.short, 2);
  const series = newRecord(`${orgKey}/kind`, "every-day", "Every day", {
    document: JSON.stringify(seriesPlan(orgKey, story, trackers, pictures[0]!)),
    catalogRules: "{}",
  });
  // A run copies the duration of its kind, so the kind has to be made first and both have the same
  // length. Its own document stays empty, as the plan is in the kind.
  const run = (base: OrgRecord, handle: string, name: string, startDate: string) =>
    newRecord(`${orgKey}/program`, handle, name, {
      programKind: base.id,
      duration: base.duration,
      startDate,
      mode: "fixed",
      document: "{}",
    });
  // Starting 9 days ago makes today the tenth day, which is in the second week.
  const current = run(main, "now", `${main.name}, this group`, shiftDay(today, -9, "day"));
  const earlier = run(main, "before", `${main.name}, first group`, shiftDay(today, -150, "day"));
  const next = run(short, "next", `${short.name}, next group`, shiftDay(today, 24, "day"));
  // These follow the run that starts in 24 days: month 1 gives group 2 in 59 days, month 2 gives
  // group 3 in 94.
  const later = [1, 2].map((month) =>
    run(
      short,
      `later-${month}`,
      `${short.name}, group ${month + 1}`,
      shiftDay(today, 24 + 35 * month, "day"),
    ),
  );
  const again = run(main, "again", `${main.name}, summer group`, shiftDay(today, 90, "day"));

  // The id is made from the handle without the program, so handles must differ across all cohorts
  // of the organisation. They are dated 5 days before the enrolments, which refer to them.
  const cohort = (programId: string, handle: string, name: string): Cohort => ({
    id: idOf(`${orgKey}/cohort/${handle}`),
    programId,
    name,
    handle,
    createdAt: `${shiftDay(today, -40, "day")}T09:00:00.000Z`,
  });
  // Enrolments pick cohorts by position: 0 and 1 belong to the current run and 2 to the earlier
  // one. Putting another in between would place people in a cohort of the wrong program.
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
  // The slices overlap on purpose across runs, but not within one: members 0 to 17 take part in
  // the current run, in alternating cohorts, and 18 and 19 only observe it. Members 6 to 15 were
  // in the earlier one too, where index 4 of the slice, member 10, dropped out. With fewer members
  // the slices just get shorter.
  const enrolments = [
    ...[current, earlier, next].map(({ id }) => enrol(id, coach, null, "active", "trainer")),
    ...members.slice(0, 18).map((member, index) => enrol(current.id, member, cohorts[index % 2]!.id)),
    ...members
      .slice(6, 16)
      .map((member, index) =>
        enrol(earlier.id, member, cohorts[2]!.id, index === 4 ? "dropped" : "completed"),
      ),
    ...members.slice(0, 5).map((member) => enrol(next.id, member, null)),
    ...members.slice(18, 20).map((member) => enrol(current.id, member, null, "active", "observer")),
  ];
  // The order counts: `seedTickets` takes the second kind as the short one and its dates from the
  // first program.
  return {
    programKinds: [main, short, series],
    programs: [current, earlier, next, ...later, again],
    cohorts,
    enrolments,
  };
}

/**
 * Gives the first four members a ticket for the short program, three ready and the last canceled,
 * with order numbers 1041 to 1044. No run is chosen yet, so `programId` is null. The id comes from
 * the person, which allows one ticket each. The records of the organisation must be filled before
 * this is called.
 */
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
