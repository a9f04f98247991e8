import { DispatchStore } from "../DispatchStore";
import { idOf } from "../ids";
import { dayIn } from "../queries/days";
import type { Member, Org, OrgRecord, Person, RecordKind } from "../records";
import { seedDispatches } from "./dispatches";
import { seedInbox, seedRules } from "./inbox";
import { orgOptions, seedLayouts } from "./layouts";
import { newOrg } from "./newOrg";
import { newRecord } from "./newRecord";
import { picturePath } from "./pictures";
import { seedPrograms, seedTickets } from "./programs";
import { Random } from "./Random";
import { seedTrackers, trackerSeeds } from "./trackers";

export type OrgSeed = {
  key: string;
  name: string;
  brand: string;
  colors: Pick<Org, "primaryColor" | "secondaryColor" | "headerColor" | "navColor" | "imageColor">;
  /** The first is the coach, the others are members; admins are named apart. */
  people: Person[];
  adminIds: string[];
  dispatches: number;
};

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

function seedRecords(key: string): Record<RecordKind, OrgRecord[]> {
  const make =
    (kind: string) =>
    (handle: string, name: string, fields: Partial<OrgRecord> = {}) =>
      newRecord(`${key}/${kind}`, handle, name, fields);
  const group = make("group");
  const label = make("label");
  const lane = make("swimlane");
  const wiki = make("page");
  const health = wiki("notebook", "Coaching notebook", {
    display: "<h2>Coaching notebook</h2><p>Everything worth reading twice.</p>",
  });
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
    swimlanes: [
      lane("news", "News", { icon: "far fa-bullhorn", color: "#33658a", share: "public", config: "{}" }),
      lane("recipes", "Recipes", {
        icon: "far fa-utensils",
        color: "#758e4f",
        share: "public",
        config: "{}",
      }),
      lane("movement", "Movement", {
        icon: "far fa-running",
        color: "#c8553d",
        share: "public",
        config: "{}",
      }),
      lane("wins", "Small victories", {
        icon: "far fa-trophy",
        color: "#f6ae2d",
        share: "public",
        config: "{}",
      }),
      lane("questions", "Ask a coach", {
        icon: "far fa-question-circle",
        color: "#6d597a",
        share: "private",
        config: "{}",
      }),
    ].map((record) => ({ ...record, displayName: record.name })),
    managedChannels: [
      make("managed")("support", "Support", {
        icon: "far fa-life-ring",
        color: "#33658a",
        description: "Something does not work",
        welcome: "Tell us what happened. We answer within a day.",
      }),
      make("managed")("nutrition", "Ask a nutritionist", {
        icon: "far fa-apple-alt",
        color: "#758e4f",
        description: "Questions about food",
        welcome: "What would you like to know?",
      }),
    ],
    pages: [
      health,
      wiki("welcome", "Welcome", {
        display: `<h1>Good to have you here!</h1><p><img src="${picturePath(idOf(key), 3)}" alt="A quiet morning in the hills"></p><p>You are joining people who take one small step at a time, and a coach who walks along.</p><p>First, tell us a little about yourself. It takes two minutes, and you can change all of it later.</p>`,
      }),
      wiki("ready", "All set", {
        display:
          "<h1>You’re all set</h1><p>Thank you! Your coach will write to you within a day.</p><p>Until then, have a look at who else is here, and say hello.</p>",
      }),
      wiki("breakfast", "Breakfast that lasts", {
        parent: health.id,
        display:
          "<h3>Breakfast that lasts</h3><ul><li>Something with protein</li><li>Something that grew</li><li>Ten minutes of peace</li></ul>",
      }),
      wiki("travel", "On the road", {
        parent: health.id,
        display: "<h3>On the road</h3><p>Pack nuts, walk to the gate, sleep by local time.</p>",
      }),
    ],
    schema: [
      make("schema")("person", "Person", {
        entity: "graph:user",
        text: JSON.stringify(personSchema),
        revision: 1,
        access: "user",
      }),
    ],
    scripts: [
      make("script")("birthday", "Birthday greetings", {
        kind: "lua",
        trigger: "manual",
        body: 'log("Happy birthday!")',
        expression: "",
      }),
      make("script")("clean-labels", "Drop old newcomer labels", {
        kind: "script",
        trigger: "userLabelChange",
        body: "[]",
        expression: "",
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

function seedMembers(seed: OrgSeed, records: Org["records"], random: Random): Map<string, Member> {
  const groupId = (handle: string) => records.groups.find((group) => group.handle === handle)!.id;
  const labels = records.labels.filter(({ kind }) => kind === "user");
  return new Map(
    seed.people.map((person, index) => {
      const isCoach = index === 0 || (index > 8 && index % 19 === 0);
      const isAdmin = seed.adminIds.includes(person.id);
      const groups = [
        isCoach ? "coaches" : "members",
        ...(isAdmin ? ["staff"] : []),
        ...(index % 11 === 5 ? ["vip"] : []),
      ];
      const member: Member = {
        person,
        role: isAdmin ? "admin" : "user",
        status: person.isBlocked || (index > 12 && index % 23 === 0) ? "retired" : "active",
        title: isAdmin
          ? "Head of coaching"
          : isCoach
            ? "Coach"
            : random.pick(["", "", "Team lead", "Parent", "Student"]),
        groups: new Set(groups.map(groupId)),
        labels: new Set(random.some(labels, random.between(0, 2)).map(({ id }) => id)),
        externalId: `M-${1000 + index}`,
        externalStatus: isCoach || isAdmin ? "Staff" : random.pick(["Basic", "Plus", "Plus", "Trial"]),
        createdAt: person.createdAt,
      };
      return [person.id, member];
    }),
  );
}

export function seedOrg(seed: OrgSeed, random: Random): Org {
  const { key, name, brand, colors } = seed;
  const today = dayIn("Europe/Berlin");
  const records = seedRecords(key);
  records.trackers = seedTrackers(key);
  const idsOf = (list: OrgRecord[]) => new Map(list.map(({ handle, id }) => [handle, id]));
  const trackers = idsOf(records.trackers);
  const layoutIds = { trackers, pages: idsOf(records.pages), managed: records.managedChannels[0]!.id };
  records.layouts = seedLayouts(key, layoutIds);
  records.rules = seedRules(key, trackers, layoutIds.managed);

  const members = seedMembers(seed, records, random);
  const active = [...members.values()].filter(
    ({ status, person }) => status === "active" && !person.isBlocked,
  );
  const [coach, ...others] = active as [Member, ...Member[]];
  for (const template of records.managedChannels) template.handlers = [coach.person.id];

  const { programKinds, programs, cohorts, enrolments } = seedPrograms(key, coach, others, trackers, today);
  Object.assign(records, { programKinds, programs });

  const groups = idsOf(records.groups);
  const coachesOnly = new Set(
    trackerSeeds.filter(({ isForCoaches }) => isForCoaches).map(({ handle }) => handle),
  );
  const grant = (entity: string, entityId: string, ...handles: string[]) =>
    handles.map((handle) => ({ entity, entityId, groupId: groups.get(handle)! }));
  const links = [
    ...records.trackers.flatMap(({ id, handle }) =>
      grant("tracker-create", id, "coaches", ...(coachesOnly.has(handle) ? [] : ["members"])),
    ),
    ...records.swimlanes.flatMap(({ id, handle }) =>
      grant("swimlane-create", id, "coaches", ...(handle === "news" ? [] : ["members"])),
    ),
  ];

  const org: Org = {
    ...newOrg({ id: idOf(key), name, brand, ...colors }),
    options: JSON.stringify(orgOptions(layoutIds, idsOf(records.layouts).get("home")!)),
    members,
    records,
    links,
    dispatches: new DispatchStore(
      seedDispatches(
        {
          orgKey: key,
          members: others,
          coaches: [coach],
          swimlanes: records.swimlanes,
          trackers: records.trackers,
          dispatchLabels: records.labels.filter(({ kind }) => kind === "dispatch"),
          today,
          count: seed.dispatches,
        },
        random,
      ),
    ),
    enrolments,
    cohorts,
  };
  org.tickets = seedTickets(org, others);
  org.inbox = seedInbox(org, [coach, ...active.filter(({ role }) => role === "admin")], others.slice(3, 8));
  for (const { person } of active.slice(0, 200)) {
    const followed = random.some(active.slice(0, 60), random.between(2, 9)).map((member) => member.person.id);
    org.follows.set(person.id, new Set(followed.filter((id) => id !== person.id)));
    org.documents.set(person.id, seedDocument(random));
  }
  // Everybody else gets theirs by a chance of its own, so that more people change nothing in the rest.
  const chance = new Random(members.size);
  for (const id of members.keys()) if (!org.documents.has(id)) org.documents.set(id, seedDocument(chance));
  return org;
}

/** What the organisation keeps about a member. */
function seedDocument(random: Random) {
  return {
    about: {
      motto: random.pick([
        "One step at a time",
        "Better done than perfect",
        "Stairs, not lifts",
        "Early to bed",
      ]),
      sport: random.pick(["Running", "Swimming", "Yoga", "Climbing", "Long walks"]),
      town: random.pick(["Munich", "Madrid", "Stockholm", "Lisbon", "Berlin"]),
    },
    diet: { kind: random.pick(["everything", "vegetarian", "vegan", "mostly plants"]) },
  };
}
