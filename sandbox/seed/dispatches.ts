import { idOf } from "../ids";
import { shiftDay } from "../queries/days";
import type { Dispatch, Member, OrgRecord } from "../records";
import type { Random } from "./Random";
import { trackerSeeds } from "./trackers";

const posts: Record<string, string[]> = {
  news: [
    "The new autumn program is open. Places are limited to twenty, so talk to your coach this week.",
    "Our kitchen is closed on Friday. The cooking class moves to Saturday morning.",
    "Welcome to everybody who joined this month! Say hello in the chat, we don't bite.",
    "The app now remembers your drafts. Nothing gets lost when the train enters a tunnel.",
  ],
  recipes: [
    "Roasted carrots with yoghurt and dill: 25 minutes, one tray, no washing-up worth mentioning.",
    "Overnight oats for a week: mix 300 g oats, chia and cinnamon, and add milk each evening.",
    "White bean soup that tastes like somebody's grandmother made it. The secret is a rind of cheese.",
  ],
  movement: [
    "Sunday run at the river, easy pace, everybody comes back together. We meet at nine at the boathouse.",
    "Ten minutes of mobility for people who sit a lot. Do it once today and notice tomorrow morning.",
    "Swimming group: the pool gave us two more lanes on Wednesdays.",
  ],
  wins: [
    "Thirty days without the lift. Fifth floor, by the way.",
    "First night of seven hours in weeks. Phone stayed in the kitchen.",
    "My daughter asked for seconds of the lentils. I call that a victory.",
    "Ran 5 km without stopping. Slowly, but without stopping!",
  ],
  questions: [
    "What do you eat before an early workout?",
    "How do you keep going on business trips? Hotel breakfasts are my weak spot.",
    "Does anybody have a good recipe without nuts?",
  ],
};

const notes = [
  "Walked home instead of taking the bus.",
  "Prepared lunch for the next two days.",
  "Stretched while the coffee was brewing.",
  "Not my best day. That's fine.",
  "Said no to the second slice, and meant it.",
];

const someone = { size: 0, daysAgo: 0 };

const replies = [
  "Well done!",
  "That's a good idea, I'll try it tomorrow.",
  "Thank you for sharing this.",
  "Same here. Let's keep going.",
  "Which brand do you use?",
  "Count me in.",
  "How did it feel the day after?",
];

export type DispatchSeed = {
  orgKey: string;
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
  const { members, coaches, swimlanes, trackers, today } = seed;
  const trackerIds = new Map(trackers.map(({ handle, id }) => [handle, id]));
  const everyday = trackerSeeds.filter(({ isForCoaches, handle }) => !isForCoaches && handle !== "intake");
  const dispatches: Dispatch[] = [];
  const now = Date.now();

  const add = (when: string, details: Partial<Dispatch> & { authorId: string }): Dispatch => {
    const written = Date.parse(
      atTime(when > today ? today : when, random.between(5, 20), random.between(0, 59)),
    );
    const createdAt = new Date(Math.min(written, now)).toISOString();
    const dispatch: Dispatch = {
      id: idOf(`${seed.orgKey}/dispatch/${dispatches.length}`),
      userId: null,
      swimlaneId: null,
      when,
      trackerId: null,
      createdAt,
      updatedAt: createdAt,
      startTime: null,
      endTime: null,
      body: "",
      blocks: null,
      data: null,
      taskState: null,
      taskTracker: null,
      security: null,
      programStatus: null,
      programId: null,
      batchId: null,
      linkedId: null,
      serviceId: null,
      status: "active",
      labels: [],
      attachments: [],
      actions: [],
      comments: [],
      ...details,
    };
    dispatches.push(dispatch);
    return dispatch;
  };
  const withText = (body: string) => ({
    body,
    blocks: JSON.stringify([{ id: "block1", kind: "text", content: body }]),
  });
  const respond = (dispatch: Dispatch, likelihood: number) => {
    for (const { person } of random.some(members, random.chance(likelihood) ? random.between(1, 6) : 0)) {
      const at = dispatch.createdAt;
      const event = { id: dispatch.id.slice(0, 24) + person.id.slice(24), event: "like", payload: null };
      dispatch.actions.push({ ...event, userId: person.id, createdAt: at, updatedAt: at });
    }
    for (const { person } of random.some(members, random.chance(likelihood / 2) ? random.between(1, 3) : 0)) {
      const written = Date.parse(dispatch.createdAt) + random.between(5, 400) * 60_000;
      const at = new Date(Math.min(written, now)).toISOString();
      const id = person.id.slice(0, 24) + dispatch.id.slice(24);
      dispatch.comments.push({
        id,
        userId: person.id,
        text: random.pick(replies),
        createdAt: at,
        updatedAt: at,
      });
    }
  };

  for (let offset = 90; offset >= 0; offset -= 3) {
    const lane = random.pick(swimlanes);
    const author = lane.handle === "news" ? coaches[0]! : random.pick(members);
    const post = add(shiftDay(today, -offset, "day"), {
      authorId: author.person.id,
      swimlaneId: lane.id,
      ...withText(random.pick(posts[lane.handle] ?? posts.wins!)),
      labels: random.chance(0.3) ? [random.pick(seed.dispatchLabels).id] : [],
    });
    respond(post, 0.9);
  }

  const formOf = (handle: string) => {
    const { sample } = trackerSeeds.find((tracker) => tracker.handle === handle)!;
    return { trackerId: trackerIds.get(handle)!, data: JSON.stringify(sample(random, someone)) };
  };
  for (const day of [1, 3, 6, 10, 13]) {
    const member = members[day % 3]!;
    const start = atTime(shiftDay(today, day, "day"), 9 + (day % 5), 0);
    add(shiftDay(today, day, "day"), {
      authorId: coaches[0]!.person.id,
      userId: member.person.id,
      ...formOf("call"),
      startTime: start,
      endTime: new Date(Date.parse(start) + 30 * 60_000).toISOString(),
      taskState: "confirm",
    });
  }

  for (const { person } of members.slice(0, 8)) {
    const firstDay = random.between(42, 88);
    const owner = { userId: person.id, security: "private" };
    add(shiftDay(today, -firstDay, "day"), { ...owner, ...formOf("intake"), authorId: person.id });
    add(shiftDay(today, -random.between(2, 40), "day"), {
      ...owner,
      ...formOf("coachNote"),
      authorId: coaches[0]!.person.id,
      security: "admin",
    });
  }

  const days = Array.from({ length: 91 }, (_, daysAgo) => shiftDay(today, -daysAgo, "day"));
  while (dispatches.length < seed.count) {
    // The first few members write every day, so that their charts and calendars are full.
    const size = random.between(0, (random.chance(0.25) ? Math.min(4, members.length) : members.length) - 1);
    const member = members[size]!;
    const daysAgo = random.between(0, 90);
    const when = days[daysAgo]!;
    const owner = { authorId: member.person.id, userId: member.person.id };
    if (random.chance(0.12)) {
      respond(add(when, { ...owner, ...withText(random.pick(notes)) }), 0.6);
      continue;
    }
    const tracker = random.pick(everyday);
    const entry = add(when, {
      ...owner,
      trackerId: trackerIds.get(tracker.handle)!,
      data: JSON.stringify(tracker.sample(random, { size, daysAgo })),
      security: tracker.security ?? null,
    });
    if (!tracker.security) respond(entry, 0.25);
  }
  return dispatches;
}
