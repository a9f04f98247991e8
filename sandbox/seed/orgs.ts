/*
 * Turns an OrgSeed and an album into a complete organisation with records, members, programs,
 * dispatches, follows and documents. seedOrg leads and works in order of need: records come first,
 * because layouts, rules and programs refer to them by id, then members, whose active part feeds
 * the programs and dispatches. Once the org object exists, the remaining steps take it whole and
 * add to it. The records object is shared all along, so lists assigned to it early are the ones
 * the finished organisation holds.
 */
import { DispatchStore } from "../DispatchStore";
import { idOf } from "../ids";
import { dayHere } from "../queries/days";
import type { RecordKind } from "../recordKinds";
import type { Member, Org, OrgRecord, Person } from "../records";
import { leadersOf } from "../workflow";
import { seedAdministration } from "./administration/seedAdministration";
import { seedDispatches } from "./dispatches";
import { seedContent } from "./exercises";
import { seedInbox } from "./inbox";
import { orgOptions, seedLayouts } from "./layouts";
import { newOrg } from "./newOrg";
import { newRecord } from "./newRecord";
import type { Album } from "./pictures/Album";
import { seedPrograms, seedTickets } from "./programs";
import { Random } from "./Random";
import { seedRights } from "./rights";
import type { OrgStory } from "./stories/OrgStory";
import { guidedTrackers, seedTrackers } from "./trackers";
import { seedRules } from "./workflows";

export type OrgSeed = {
  /**
   * Goes into the ids of the organisation and its records, so another key means other ids. Its
   * length also feeds the random seeds.
   */
  key: string;
  name: string;
  brand: string;
  story: OrgStory;
  colors: Pick<Org, "primaryColor" | "secondaryColor" | "headerColor" | "navColor" | "imageColor">;
  /** The first is the coach, the others are members; admins are named apart. */
  people: Person[];
  /**
   * Matched against the ids in people; an id that matches nobody has no effect. The coach may be
   * named here too.
   */
  adminIds: string[];
  dispatches: number;
};

/**
 * Kept as JSON text in the "person" schema record. The property paths are the ones seedDocument
 * fills, such as about.motto and diet.kind, so change both together.
 */
const personSchema = {
  type: "object",
  properties: {
    about: {
      type: "object",
      properties: {
        motto: { title: "Motto", type: "string", default: "One step at a time" },
        sport: { title: "Favourite sport", type: "string", default: "Walking" },
        town: { title: "Town", type: "string" },
      },
    },
    diet: { type: "object", properties: { kind: { title: "Eats", type: "string", default: "everything" } } },
  },
};

/**
 * Fills the lists that need only the key, the story and one picture. Trackers, layouts, rules and
 * programs are left for seedOrg, which needs ids from here first.
 */
function seedRecords(key: string, story: OrgStory, photo: string): Record<RecordKind, OrgRecord[]> {
  // The kind becomes part of the scope, so equal handles in two kinds get different ids: key
  // "harbour", kind "group" and handle "vip" give "harbour/group/vip". The kind here is a word of
  // its own, not the name of the list, and changing it changes the ids.
  const make =
    (kind: string) =>
    (handle: string, name: string, fields: Partial<OrgRecord> = {}) =>
      newRecord(`${key}/${kind}`, handle, name, fields);
  const group = make("group");
  const label = make("label");
  const wiki = make("page");
  const script = (handle: string, name: string, lines: string[]) =>
    make("script")(handle, name, { kind: "lua", trigger: "manual", body: lines.join("\n"), expression: "" });
  // Made ahead of the list because the story's pages below take its id as their parent.
  const notebook = wiki("notebook", "Coaching notebook", {
    display: "<h2>Coaching notebook</h2><p>Everything worth reading twice.</p>",
  });
  // Starts from the empty lists of a throwaway organisation, so a kind not named here still has a
  // list rather than undefined.
  return Object.assign(newOrg({ name: key }).records, {
    groups: [
      group("coaches", "Coaches", { kind: "team", description: "Look after members" }),
      group("members", "Members", { kind: "team", description: "Everybody who takes part" }),
      group("staff", "Staff", { kind: "team", description: "Keep the place running" }),
      group("vip", "Founding members", { kind: "team", description: "With us from the first day" }),
    ],
    labels: [
      label("newcomer", "Newcomer", { kind: "user", color: "#2a9d8f", description: "Joined lately" }),
      label("vegetarian", "Vegetarian", { kind: "user", color: "#758e4f", description: "No meat, no fish" }),
      label("early", "Early riser", {
        kind: "user",
        color: "#f6ae2d",
        description: "Best reached before eight",
      }),
      label("call-me", "Needs a call", { kind: "user", color: "#c8553d", description: "Ring this week" }),
      label("tip", "Tip", { kind: "dispatch", color: "#33658a", description: "Useful for everybody" }),
      label("milestone", "Milestone", {
        kind: "dispatch",
        color: "#e76f51",
        description: "Something to celebrate",
      }),
      label("question", "Question", { kind: "dispatch", color: "#6d597a", description: "Wants an answer" }),
    ],
    swimlanes: story.swimlanes.map(({ handle, name, icon, color, share = "public" }) =>
      make("swimlane")(handle, name, { displayName: name, icon, color, share, config: "{}" }),
    ),
    managedChannels: story.managedChannels.map(({ handle, name, ...fields }) =>
      make("managed")(handle, name, fields),
    ),
    pages: [
      notebook,
      wiki("welcome", "Welcome", {
        display: `<h1>Good to have you here!</h1><p><img src="${photo}" alt="A quiet morning in the hills"></p><p>You are joining people who take one small step at a time, and a coach who walks along.</p><p>First, tell us a little about yourself. It takes two minutes, and you can change all of it later.</p>`,
      }),
      wiki("ready", "All set", {
        display:
          "<h1>You’re all set</h1><p>Thank you! Your coach will write to you within a day.</p><p>Until then, have a look at who else is here, and say hello.</p>",
      }),
      ...story.pages.map(({ handle, name, display }) => wiki(handle, name, { parent: notebook.id, display })),
    ],
    scripts: [
      script("birthday", "Birthday greetings", [
        "-- Everybody who turns a year older today",
        'debug("Looking for today\'s birthdays")',
        'post("news", "Happy birthday to everybody who turns a year older today!")',
      ]),
      script("weekly-summary", "Weekly summary", ['log("The week in figures is ready")']),
      script("plan-weeks", "Plan of some weeks", ["plan(params.weeks, params.focus)"]),
      script("clean-labels", "Drop old newcomer labels", ['log("All labels are up to date")']),
    ],
    schema: [
      make("schema")("person", "Person", {
        entity: "graph:user",
        text: JSON.stringify(personSchema),
        revision: 1,
        access: "user",
      }),
    ],
    invites: [
      make("invite")("friends", "Bring a friend", {
        code: key === "harbour" ? "HARBOUR" : "WELCOME",
        description: "Join as a guest of a member",
        terms: "Your first two weeks are free and end by themselves.",
        action: "join",
      }),
    ],
  });
}

/**
 * Gives people their role, groups and status by their place in the list, and titles and labels
 * partly by chance. Moving somebody within the list can therefore change who is a coach, a
 * founding member or retired.
 */
function seedMembers(
  { people, adminIds, story: { titles } }: OrgSeed,
  records: Org["records"],
  random: Random,
): Map<string, Member> {
  // Expects a handle that seedRecords has created; an unknown one throws.
  const groupId = (handle: string) => records.groups.find((group) => group.handle === handle)!.id;
  // Relies on order: the first label of kind "user" must be the newcomer one. It is given by date,
  // while the rest are drawn by chance.
  const [newcomer, ...labels] = records.labels.filter(({ kind }) => kind === "user") as [
    OrgRecord,
    ...OrgRecord[],
  ];
  // Both sides of the later comparison are text. That works as long as createdAt has the same ISO
  // form in UTC, where alphabetical order is order in time.
  const lately = new Date(Date.now() - 30 * 86_400_000).toISOString();
  // A Map keeps insertion order, and seedOrg counts on it when it takes the first active member as
  // the coach.
  return new Map(
    people.map((person, index) => {
      // Places 0, 19, 38 and so on are coaches.
      const isCoach = index === 0 || (index > 8 && index % 19 === 0);
      const isAdmin = adminIds.includes(person.id);
      // Everybody is in either "coaches" or "members", not both. Staff and vip come on top; vip
      // falls on places 5, 16, 27 and so on.
      const groups = [
        isCoach ? "coaches" : "members",
        ...(isAdmin ? ["staff"] : []),
        ...(index % 11 === 5 ? ["vip"] : []),
      ];
      // Places 23, 46, 69 and so on are retired, as is anybody blocked. The lower bound of 12
      // spares place 0, which also divides by 23. Coaches and admins skip the draws for title and
      // external status, so changing who they are shifts the chance for everybody after them.
      const member: Member = {
        person,
        role: isAdmin ? "admin" : "user",
        status: person.isBlocked || (index > 12 && index % 23 === 0) ? "retired" : "active",
        title: isAdmin ? "Head of coaching" : isCoach ? "Coach" : random.pick(["", ...titles]),
        groups: new Set(groups.map(groupId)),
        labels: new Set(
          [
            ...random.some(labels, random.between(0, 2)),
            ...(person.createdAt > lately ? [newcomer] : []),
          ].map(({ id }) => id),
        ),
        externalId: `M-${1000 + index}`,
        externalStatus: isCoach || isAdmin ? "Staff" : random.pick(["Basic", "Plus", "Plus", "Trial"]),
        createdAt: person.createdAt,
      };
      return [person.id, member];
    }),
  );
}

/**
 * Needs at least one active person, and a story with at least one managed channel and one page.
 * Random seeds are the key's length times 100 plus a topic: "harbour" has 7 letters, so topics 1
 * to 4 use 701 to 704. A new topic needs a number not yet taken, below 100 to stay clear of longer
 * keys.
 */
export function seedOrg(seed: OrgSeed, album: Album): Org {
  // Each by a chance of its own, so that more people or other texts change nothing in the rest.
  const chanceOf = (topic: number) => new Random(seed.key.length * 100 + topic);
  const { key, name, brand, story, colors } = seed;
  const today = dayHere();
  // Owner of the shared pictures, and the coach whom layouts point to. This is the same person as
  // the coach picked further down unless the first person is blocked.
  const [author] = seed.people as [Person, ...Person[]];
  // Added before the records, since the welcome page has the path in its text.
  const photo = album.add("landscape", author.id, author.createdAt).path;
  const records = seedRecords(key, story, photo);
  records.trackers = seedTrackers(key, [...story.trackers, ...guidedTrackers]);
  const idsOf = (list: OrgRecord[]) => new Map(list.map(({ handle, id }) => [handle, id]));
  const trackers = idsOf(records.trackers);
  // Layouts, rules and options refer to records by id, so trackers, pages and managed channels
  // must exist by now.
  const layoutIds = {
    trackers,
    pages: idsOf(records.pages),
    managed: records.managedChannels[0]!.id,
    coach: author.id,
  };
  records.layouts = [...seedLayouts(key, story, layoutIds), ...seedContent(key)];
  records.rules = seedRules(key, trackers, layoutIds.managed);

  const members = seedMembers(seed, records, chanceOf(1));
  const active = [...members.values()].filter(
    ({ status, person }) => status === "active" && !person.isBlocked,
  );
  // Retired people are already filtered out, so they get no programs, dispatches or follows below.
  // The others can still include coaches, such as the one at place 19.
  const [coach, ...others] = active as [Member, ...Member[]];
  for (const template of records.managedChannels) template.handlers = [coach.person.id];

  const { programKinds, programs, cohorts, enrolments } = seedPrograms(
    key,
    story,
    coach,
    others,
    trackers,
    today,
    Array.from({ length: 7 }, () => album.add("landscape", author.id, author.createdAt).path),
  );
  Object.assign(records, { programKinds, programs });

  // The defaults come first and the real values replace them, including the empty records. The
  // options need the id of the layout with the handle "person", so the layouts must be complete.
  const org: Org = {
    ...newOrg({ id: idOf(key), name, brand, ...colors }),
    options: JSON.stringify(orgOptions(story, layoutIds, idsOf(records.layouts).get("person")!)),
    members,
    records,
    links: [],
    dispatches: new DispatchStore(
      seedDispatches(
        {
          orgKey: key,
          story,
          members: others,
          coaches: [coach],
          swimlanes: records.swimlanes,
          trackers: records.trackers,
          dispatchLabels: records.labels.filter(({ kind }) => kind === "dispatch"),
          today,
          count: seed.dispatches,
          album,
        },
        chanceOf(2),
      ),
    ),
    enrolments,
    cohorts,
  };
  seedAdministration(org, story);
  // Only the story's own trackers are looked at; the guided ones are not in this set.
  const coachesOnly = new Set(
    story.trackers.filter(({ isForCoaches }) => isForCoaches).map(({ handle }) => handle),
  );
  // Assigns a new list rather than adding to it, so links set on the organisation earlier would be
  // lost.
  org.links = seedRights(org, coachesOnly);
  org.tickets = seedTickets(org, others);
  // Two meals and a film hang on the story's first page. Each link id is derived from its
  // attachment's id.
  org.attachmentLinks = (["meal", "meal", "film"] as const).map((kind) => {
    const { id } = album.add(kind, author.id, author.createdAt);
    return {
      id: idOf(`${id}/link`),
      attachmentId: id,
      entityId: layoutIds.pages.get(story.pages[0]!.handle)!,
      entityType: "wiki",
    };
  });
  // Three more pictures belong to the organisation itself, which makes six links with those above.
  // This has to follow the assignment, which would otherwise drop them.
  for (const kind of ["landscape", "meal", "film"] as const) {
    const { id: attachmentId } = album.add(kind, author.id, author.createdAt);
    const link = { id: idOf(`${attachmentId}/link`), attachmentId, entityId: org.id, entityType: "resource" };
    org.attachmentLinks.push(link);
  }
  const leaders = leadersOf(org);
  seedInbox(org, others, today);
  const followChance = chanceOf(3);
  // Only the first 200 active members get an entry in follows here.
  for (const { person } of active.slice(0, 200)) {
    // The coach follows the first 12 others. Everybody else follows the leaders and 2 to 9 people
    // drawn from places 5 to 59 of the active list.
    const followed =
      person === coach.person
        ? others.slice(0, 12)
        : [...leaders, ...followChance.some(active.slice(5, 60), followChance.between(2, 9))];
    // The set folds together a leader who was also drawn by chance.
    org.follows.set(person.id, new Set(followed.map((member) => member.person.id)));
    // Leaders are in their own list, and people in places 5 to 59 can draw themselves, so oneself
    // is taken out afterwards.
    org.follows.get(person.id)!.delete(person.id);
  }
  const documentChance = chanceOf(4);
  // Runs over all members, retired ones included, unlike the follows above.
  for (const id of members.keys()) org.documents.set(id, seedDocument(documentChance));
  return org;
}

/** What the organisation keeps about a member. */
function seedDocument(random: Random) {
  // The picks are drawn from top to bottom, so reordering these fields changes what each member
  // gets from the same seed.
  return {
    about: {
      motto: random.pick([
        "One step at a time",
        "Better done than perfect",
        "Stairs, not lifts",
        "Early to bed",
        "Slow is smooth",
        "Tea first",
        "Rain is only water",
        "Ask, then listen",
        "Less, but every day",
        "Curious until the end",
        "Nobody is late for a walk",
        "Try it once more",
      ]),
      sport: random.pick([
        "Running",
        "Swimming",
        "Yoga",
        "Climbing",
        "Long walks",
        "Cycling",
        "Badminton",
        "Dancing",
      ]),
      town: random.pick(["Munich", "Madrid", "Stockholm", "Lisbon", "Berlin", "Vienna", "Porto", "Lyon"]),
    },
    diet: { kind: random.pick(["everything", "vegetarian", "vegan", "mostly plants"]) },
  };
}
