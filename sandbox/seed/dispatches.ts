import { blankDispatch } from "../blankDispatch";
import { idOf } from "../ids";
import { shiftDay } from "../queries/days";
import type { Dispatch, Member, OrgRecord } from "../records";
import type { Random } from "./Random";
import type { OrgStory } from "./stories/OrgStory";

const someone = { size: 0, daysAgo: 0 };

/** Fit under whatever somebody has entered. */
const cheers = [
  "With you!",
  "Thank you for sharing this.",
  "Same here. Let's keep going.",
  "Good to read this.",
  "One day at a time.",
  "Proud of you.",
  "This is how it's done.",
  "Keep at it!",
  "See you on Sunday?",
  "Tell me more on our next call.",
];

function wasHere({ createdAt }: Member, day: string): boolean {
  return createdAt.slice(0, 10) <= day;
}

export type DispatchSeed = {
  orgKey: string;
  story: OrgStory;
  members: Member[];
  coaches: Member[];
  swimlanes: OrgRecord[];
  trackers: OrgRecord[];
  dispatchLabels: OrgRecord[];
  today: string;
  count: number;
};

function atTime(day: string, hour: number, minute: number): string {
  return `${day}T${String(hour).padStart(2, "0")}:${String(minute).padStart(2, "0")}:00.000Z`;
}

/** Three months of posts and tracker entries, and what is planned for the next two weeks. */
export function seedDispatches(seed: DispatchSeed, random: Random): Dispatch[] {
  const { story, members, coaches, swimlanes, trackers, today } = seed;
  const trackerIds = new Map(trackers.map(({ handle, id }) => [handle, id]));
  const everyday = story.trackers.filter(
    ({ isForCoaches, handle }) => !isForCoaches && handle !== "intake" && handle !== "call",
  );
  const dispatches: Dispatch[] = [];
  const now = Date.now();

  const add = (when: string, details: Partial<Dispatch> & { authorId: string }): Dispatch => {
    const written = Date.parse(
      atTime(when > today ? today : when, random.between(5, 20), random.between(0, 59)),
    );
    const createdAt = new Date(Math.min(written, now)).toISOString();
    const dispatch: Dispatch = {
      ...blankDispatch(),
      id: idOf(`${seed.orgKey}/dispatch/${dispatches.length}`),
      when,
      createdAt,
      updatedAt: createdAt,
      ...details,
    };
    dispatches.push(dispatch);
    return dispatch;
  };
  const withText = (body: string) => ({
    body,
    blocks: JSON.stringify([{ id: "block1", kind: "text", content: body }]),
  });
  const like = (dispatch: Dispatch, fans: Member[]) => {
    for (const { person } of fans) {
      const at = dispatch.createdAt;
      const event = { id: dispatch.id.slice(0, 24) + person.id.slice(24), event: "like", payload: null };
      dispatch.actions.push({ ...event, userId: person.id, createdAt: at, updatedAt: at });
    }
  };
  /** Each text comes from somebody else, a while after the one before; what would lie ahead is not written yet. */
  const comment = (dispatch: Dispatch, texts: string[]) => {
    const readers = members.filter(({ person }) => person.id !== dispatch.authorId);
    let written = Date.parse(dispatch.createdAt);
    for (const [index, { person }] of random.some(readers, texts.length).entries()) {
      written += random.between(5, 200) * 60_000;
      if (written > now) return;
      const at = new Date(written).toISOString();
      const id = person.id.slice(0, 24) + dispatch.id.slice(24);
      dispatch.comments.push({ id, userId: person.id, text: texts[index]!, createdAt: at, updatedAt: at });
    }
  };
  const cheer = (dispatch: Dispatch, likelihood: number) => {
    if (random.chance(likelihood)) like(dispatch, random.some(members, random.between(1, 6)));
    if (random.chance(likelihood / 2)) comment(dispatch, random.some(cheers, random.between(1, 2)));
  };

  for (const [index, { lane: handle, text, replies = [] }] of story.posts.entries()) {
    const lane = swimlanes.find((swimlane) => swimlane.handle === handle)!;
    const day = shiftDay(today, -Math.round((index * 90) / story.posts.length), "day");
    const writers = members.filter((member) => wasHere(member, day));
    const author = handle === "news" ? coaches[0]! : writers[(index * 7) % writers.length]!;
    const post = add(day, {
      authorId: author.person.id,
      swimlaneId: lane.id,
      ...withText(text),
      labels: random.chance(0.3) ? [random.pick(seed.dispatchLabels).id] : [],
    });
    like(post, random.some(members, random.between(2, 9)));
    comment(post, replies);
  }

  const formOf = (handle: string) => {
    const { sample } = story.trackers.find((tracker) => tracker.handle === handle)!;
    return { trackerId: trackerIds.get(handle)!, data: JSON.stringify(sample(random, someone)) };
  };
  // The next calls and those of the last months, every three days; none on a weekend.
  const offsets = Array.from({ length: 33 }, (_, index) => (index < 5 ? 1 + index * 3 : 13 - index * 3));
  const clients = members.slice(0, 8);
  for (const [index, offset] of offsets.entries()) {
    const member = clients[index % clients.length]!;
    const weekday = new Date(`${shiftDay(today, offset, "day")}T12:00:00Z`).getUTCDay();
    const day = shiftDay(today, offset + (weekday === 6 ? 2 : weekday === 0 ? 1 : 0), "day");
    if (!wasHere(member, day)) continue;
    const start = atTime(day, 8 + (index % 7), 0);
    add(day, {
      authorId: coaches[0]!.person.id,
      userId: member.person.id,
      ...formOf("call"),
      startTime: start,
      endTime: new Date(Date.parse(start) + 30 * 60_000).toISOString(),
      taskState: day > today ? "confirm" : null,
    });
  }

  for (const { person, createdAt } of members) {
    const joined = createdAt.slice(0, 10);
    const owner = { userId: person.id, security: "private" };
    if (joined > shiftDay(today, -90, "day"))
      add(joined, { ...owner, ...formOf("intake"), authorId: person.id });
  }
  for (const { person } of clients) {
    add(shiftDay(today, -random.between(2, 40), "day"), {
      userId: person.id,
      ...formOf("coachNote"),
      authorId: coaches[0]!.person.id,
      security: "admin",
    });
  }

  const days = Array.from({ length: 91 }, (_, daysAgo) => shiftDay(today, -daysAgo, "day"));
  let notesWritten = 0;
  while (dispatches.length < seed.count) {
    // The first few members write every day, so that their charts and calendars are full.
    const size = random.between(0, (random.chance(0.25) ? Math.min(4, members.length) : members.length) - 1);
    const member = members[size]!;
    const daysAgo = random.between(0, 90);
    const when = days[daysAgo]!;
    if (!wasHere(member, when)) continue;
    const owner = { authorId: member.person.id, userId: member.person.id };
    if (random.chance(0.05)) {
      const text = story.notes[notesWritten % story.notes.length]!;
      notesWritten += 1;
      cheer(add(when, { ...owner, ...withText(text) }), 0.6);
      continue;
    }
    const tracker = random.pick(everyday);
    const entry = add(when, {
      ...owner,
      trackerId: trackerIds.get(tracker.handle)!,
      data: JSON.stringify(tracker.sample(random, { size, daysAgo })),
      security: tracker.security ?? null,
    });
    if (!tracker.security) cheer(entry, 0.25);
  }
  return dispatches;
}
