import { blankDispatch } from "../blankDispatch";
import { idOf } from "../ids";
import { shiftDay } from "../queries/days";
import type { Dispatch, Member, OrgRecord } from "../records";
import type { Album, PictureKind } from "./pictures/Album";
import type { Random } from "./Random";
import type { OrgStory } from "./stories/OrgStory";
import type { TrackerSeed } from "./trackers";

const someone = { size: 0, daysAgo: 0 };

/** Trackers whose entries come with a photo. */
const photographed = ["meal", "weeklyPhoto"];
const photoOf = (handle: string): PictureKind => (handle === "meal" ? "meal" : "landscape");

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

type DispatchSeed = {
  orgKey: string;
  story: OrgStory;
  members: Member[];
  coaches: Member[];
  swimlanes: OrgRecord[];
  trackers: OrgRecord[];
  dispatchLabels: OrgRecord[];
  today: string;
  count: number;
  album: Album;
};

function atTime(day: string, hour: number, minute: number): string {
  return `${day}T${String(hour).padStart(2, "0")}:${String(minute).padStart(2, "0")}:00.000Z`;
}

/** Three months of posts and tracker entries, and what is planned for the next two weeks. */
export function seedDispatches(seed: DispatchSeed, random: Random): Dispatch[] {
  const { story, members, coaches, swimlanes, trackers, today, album } = seed;
  const trackerIds = new Map(trackers.map(({ handle, id }) => [handle, id]));
  const everyday = story.trackers.filter(
    ({ isForCoaches, handle }) => !isForCoaches && handle !== "intake" && handle !== "call",
  );
  const dispatches: Dispatch[] = [];
  const now = Date.now();

  /** When something of that day was written, `part` of the day before its end; nothing lies in the future. */
  const writtenOn = (day: string, part: number) => {
    if (day < today) return Date.parse(`${day}T20:00:00`) - part * 15 * 3_600_000;
    return now - Math.max(2 * 3_600_000, now - Date.parse(`${today}T00:00:00`)) * part;
  };
  const add = (
    when: string,
    details: Partial<Dispatch> & { authorId: string },
    part = 0.02 + 0.98 * random.next(),
  ): Dispatch => {
    const createdAt = new Date(writtenOn(when, part)).toISOString();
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
  const illustrate = (dispatch: Dispatch, kinds: readonly PictureKind[]) => {
    const pictures = kinds.map((kind) => album.add(kind, dispatch.authorId, dispatch.createdAt).id);
    dispatch.attachments = pictures;
    if (!dispatch.blocks) return;
    const photos = pictures.map((content, index) => ({ id: `photo${index}`, kind: "attachment", content }));
    dispatch.blocks = JSON.stringify([...JSON.parse(dispatch.blocks), ...photos]);
  };
  const withText = (body: string, title?: string) => ({
    body: title ? `${title}\r\n${body}` : body,
    blocks: JSON.stringify([
      ...(title ? [{ id: "block0", kind: "header", content: title }] : []),
      { id: "block1", kind: "text", content: body },
    ]),
  });
  const act = (dispatch: Dispatch, event: string, people: Member[], payload?: () => string) => {
    for (const { person } of people) {
      const at = dispatch.createdAt;
      const id = idOf(`${dispatch.id}/${event}/${person.id}`);
      const action = { id, event, payload: payload?.() ?? null, userId: person.id };
      dispatch.actions.push({ ...action, createdAt: at, updatedAt: at });
    }
  };
  /** Each text comes from somebody else, a while after the one before; what would lie ahead is not written yet. */
  const comment = (dispatch: Dispatch, texts: string[]) => {
    const readers = members.filter(({ person }) => person.id !== dispatch.authorId);
    let written = Date.parse(dispatch.createdAt);
    for (const [index, { person }] of random.some(readers, texts.length).entries()) {
      written += random.between(1, Math.max(2, Math.min(200, (now - written) / 180_000))) * 60_000;
      if (written > now) return;
      const at = new Date(written).toISOString();
      const id = person.id.slice(0, 24) + dispatch.id.slice(24);
      dispatch.comments.push({ id, userId: person.id, text: texts[index]!, createdAt: at, updatedAt: at });
    }
  };
  const cheer = (dispatch: Dispatch, likelihood: number) => {
    if (random.chance(likelihood)) act(dispatch, "like", random.some(members, random.between(1, 6)));
    if (random.chance(likelihood / 2)) comment(dispatch, random.some(cheers, random.between(1, 2)));
  };
  const respond = (dispatch: Dispatch) => {
    // The accounts of the demo come first, and still have to answer.
    const people = random.some(members.slice(3), random.between(4, 11));
    const answers = () => random.pick(["yes", "yes", "yes", "no", "undecided"]);
    if (dispatch.taskState) {
      act(dispatch, dispatch.taskState, people, dispatch.taskState === "answer" ? answers : undefined);
    }
  };

  // The latest posts stand close together, the older ones further apart.
  for (const [index, story] of seed.story.posts.entries()) {
    const {
      lane: handle,
      text,
      title,
      replies = [],
      pictures = [],
      asks,
      tracker,
      hour,
      labels = [],
    } = story;
    const lane = swimlanes.find((swimlane) => swimlane.handle === handle)!;
    const day = shiftDay(today, -Math.floor(90 * (index / seed.story.posts.length) ** 2), "day");
    const writers = members.filter((member) => wasHere(member, day));
    const author = handle === "news" ? coaches[0]! : writers[(index * 7) % writers.length]!;
    const content = {
      authorId: author.person.id,
      swimlaneId: lane.id,
      ...withText(text, title),
      labels: seed.dispatchLabels.filter((label) => labels.includes(label.handle)).map(({ id }) => id),
      taskState: asks ?? null,
      taskTracker: (tracker && trackerIds.get(tracker)) ?? null,
      ...(hour && { startTime: atTime(day, hour, 0), endTime: atTime(day, hour + 1, 30) }),
    };
    const post = add(day, content, index < 8 ? (index + 0.5) / 8 : undefined);
    illustrate(post, pictures);
    act(post, "like", random.some(members, random.between(3, 14)));
    respond(post);
    if (hour) act(post, "organizer", [author]);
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
    const call = add(day, {
      authorId: coaches[0]!.person.id,
      userId: member.person.id,
      security: "private",
      ...formOf("call"),
      startTime: start,
      endTime: new Date(Date.parse(start) + 30 * 60_000).toISOString(),
      taskState: day > today ? "confirm" : null,
    });
    act(call, "participant", [coaches[0]!]);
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
  const enter = (size: number, tracker: TrackerSeed, daysAgo: number) => {
    const { id } = members[size]!.person;
    return add(days[daysAgo]!, {
      authorId: id,
      userId: id,
      trackerId: trackerIds.get(tracker.handle)!,
      data: JSON.stringify(tracker.sample(random, { size, daysAgo })),
      security: tracker.security ?? null,
    });
  };

  // The first two keep a diary, so that the charts of their pages have something to say. Today has only begun.
  const habits = [...new Set(story.home.today.map(({ tracker }) => tracker))].map(
    (habit) => story.trackers.find(({ handle }) => handle === habit)!,
  );
  for (let daysAgo = 27; daysAgo >= 0; daysAgo -= 1) {
    for (const size of [0, 1]) {
      const kept = daysAgo === 0 ? habits.slice(-1) : habits.filter(() => random.chance(0.75));
      for (const habit of kept) if (wasHere(members[size]!, days[daysAgo]!)) enter(size, habit, daysAgo);
    }
  }

  let notesWritten = 0;
  while (dispatches.length < seed.count) {
    // The first few members write every day, so that their charts and calendars are full.
    const size = random.between(0, (random.chance(0.25) ? Math.min(4, members.length) : members.length) - 1);
    const member = members[size]!;
    const daysAgo = random.between(0, 90);
    const when = days[daysAgo]!;
    if (!wasHere(member, when)) continue;
    const owner = { authorId: member.person.id, userId: member.person.id };
    if (random.chance(0.08)) {
      const text = story.notes[notesWritten % story.notes.length]!;
      notesWritten += 1;
      const note = add(when, { ...owner, ...withText(text) });
      if (random.chance(0.5)) illustrate(note, [random.pick(story.motifs)]);
      cheer(note, 0.7);
      continue;
    }
    const tracker = random.pick(everyday);
    const entry = enter(size, tracker, daysAgo);
    if (photographed.includes(tracker.handle) && daysAgo < 14) illustrate(entry, [photoOf(tracker.handle)]);
    if (!tracker.security) cheer(entry, 0.25);
  }

  // What the coach has planned for herself.
  const { id: coachId } = coaches[0]!.person;
  for (let offset = 1; offset < 30; offset += 1) {
    const day = shiftDay(today, offset, "day");
    if ([0, 3, 6].includes(new Date(`${day}T12:00:00Z`).getUTCDay())) continue;
    const [startTime, endTime] = [atTime(day, 8 + (offset % 6), 0), atTime(day, 8 + (offset % 6), 30)];
    const owner = { authorId: coachId, userId: coachId, security: "private" };
    add(day, { ...owner, ...formOf("call"), startTime, endTime }, 0.5);
  }

  // Their program's day has only begun, too: one of its tasks is done.
  const task = story.trackers.find(({ handle }) => handle === story.programs.main.daily[1]!.tracker)!;
  for (const size of [0, 1]) enter(size, task, 0);
  return dispatches;
}
