import { idOf, xorIds } from "../ids";
import type { Attachment, Channel, Message, Org, Person } from "../records";
import type { Random } from "./Random";

const talks: Record<string, string[]> = {
  direct: [
    "Hi! How was your week?",
    "Better than I feared. Four workouts, one pizza.",
    "That is a very good ratio.",
    "Shall we talk on Thursday at ten?",
    "Ten is perfect. I'll bring my questions about breakfast.",
    "Great. Look at the note I sent you before, it&#039;s short.",
  ],
  runners: [
    "Who is in for Sunday?",
    "Me! Easy pace, please.",
    "Easy pace is the only pace I have.",
    "We meet at nine at the boathouse. I bring tea.",
    "It may rain a little. We run anyway.",
  ],
  kitchen: [
    "The lentil recipe is in the notebook now.",
    "Made it yesterday. Twice the cumin, trust me.",
    "Does it work without coriander?",
    "Parsley is fine, says my grandmother.",
  ],
  lounge: [
    "Welcome to everybody who is new this month!",
    "Thank you! Where do I find the meeting links?",
    "In the calendar, in the entry of the call.",
    "Reminder: the studio is closed on Friday.",
  ],
  managed: [
    "I can't open the video of lesson three.",
    "Thank you for telling us. Which phone do you use?",
    "An older one. After an update it works now.",
  ],
  self: ["Your coach has confirmed the call on Thursday.", "Three people like your last entry."],
};

type NewChannel = Pick<Channel, "id" | "kind" | "name"> &
  Partial<Channel> & { people: Person[]; talk: string; hoursAgo: number };

/** A channel with a talk that ended some hours ago; whoever wrote last has read it all. */
function channelWith(seed: NewChannel, random: Random): Channel {
  const { people, talk, hoursAgo, ...details } = seed;
  const lines = talks[talk]!;
  let time = Date.now() - (hoursAgo + lines.length * 3) * 3_600_000;
  const messages = lines.map((body, index): Message => {
    const isRobot = seed.kind === "self";
    const author = people[index % people.length]!;
    time += random.between(20, 170) * 60_000;
    return {
      id: idOf(`${seed.id}/${index}`),
      userId: author.id,
      userName: isRobot ? "Activity" : author.name,
      body,
      payload: JSON.stringify({ text: body, data_schema: "text.json" }),
      payloadSchema: "text.json",
      createdAt: new Date(time).toISOString(),
      attachmentId: null,
      sourceId: isRobot ? idOf("robot") : author.id,
      sourceKind: isRobot ? "lumaro.system" : "lumaro.user",
      contentType: null,
    };
  });
  const lastAuthor = messages.at(-1)!.userId;
  const half = messages[Math.floor(messages.length / 2)]!.createdAt;
  const members = new Map(
    people.map((person) => [person.id, person.id === lastAuthor ? messages.at(-1)!.createdAt : half]),
  );
  return {
    orgId: null,
    status: "active",
    icon: "",
    color: "",
    handle: "",
    ownerId: people[0]!.id,
    editPermission: "self",
    writePermission: "everyone",
    managedStatus: null,
    managedLatest: null,
    templateId: null,
    createdAt: messages[0]!.createdAt,
    updatedAt: messages.at(-1)!.createdAt,
    members,
    messages,
    ...details,
  };
}

/** The last to write sends a photo after the words. */
export function addPicture({ messages }: Channel, { id, contentType }: Attachment): void {
  const last = messages.at(-1)!;
  const data = {
    attachment: { uid: id, contentType, content_type: contentType },
    data_schema: "attachment.json",
  };
  messages.push({
    ...last,
    id: idOf(`${last.id}/picture`),
    body: "",
    payload: JSON.stringify(data),
    payloadSchema: "attachment.json",
    attachmentId: id,
    contentType,
    createdAt: new Date(Date.parse(last.createdAt) + 60_000).toISOString(),
  });
}

/** Channels of every kind, around the given people: the first is the coach. */
export function seedChannels(org: Org, people: Person[], random: Random): Channel[] {
  const [coach, ...others] = people as [Person, ...Person[]];
  const own = { orgId: org.id };
  const channel = (seed: NewChannel) => channelWith(seed, random);
  const template = org.records.managedChannels[0]!;
  const direct = others.slice(0, 6).map((person, index) =>
    channel({
      id: xorIds(coach.id, person.id),
      kind: "direct",
      name: "",
      people: [person, coach],
      talk: "direct",
      hoursAgo: index * 19 + 1,
    }),
  );
  for (const person of others.slice(0, 6)) {
    org.contacts.set(person.id, new Set(org.contacts.get(person.id)).add(coach.id));
    org.contacts.set(coach.id, new Set(org.contacts.get(coach.id)).add(person.id));
  }
  return [
    ...direct,
    channel({
      ...own,
      id: idOf(`${org.id}/runners`),
      kind: "ad-hoc",
      name: "Sunday runners",
      icon: "far fa-running",
      people: others.slice(0, 9),
      talk: "runners",
      hoursAgo: 3,
      editPermission: "everyone",
    }),
    channel({
      ...own,
      id: idOf(`${org.id}/kitchen`),
      kind: "group",
      name: "Kitchen talk",
      icon: "far fa-utensils",
      people: [coach, ...others.slice(0, 24)],
      talk: "kitchen",
      hoursAgo: 26,
      editPermission: "system",
    }),
    channel({
      ...own,
      id: idOf(`${org.id}/lounge`),
      kind: "org",
      name: "Everybody",
      icon: "far fa-bullhorn",
      people,
      talk: "lounge",
      hoursAgo: 50,
      editPermission: "system",
      writePermission: "system",
    }),
    ...others.slice(0, 3).map((owner, index) =>
      channel({
        ...own,
        id: idOf(`${org.id}/support/${owner.id}`),
        kind: "managed",
        name: template.name,
        icon: template.icon,
        people: [owner, coach],
        talk: "managed",
        hoursAgo: 8 + index * 40,
        templateId: template.id,
        managedStatus: ["pending", "escalate", "done"][index]!,
        managedLatest: new Date(Date.now() - index * 3_600_000).toISOString(),
      }),
    ),
    ...people.slice(0, 8).map((person) =>
      channel({
        ...own,
        id: xorIds(person.id, org.id),
        kind: "self",
        name: "My activity",
        people: [person],
        talk: "self",
        hoursAgo: 5,
        members: new Map([[person.id, new Date(Date.now() - 86_400_000).toISOString()]]),
      }),
    ),
  ];
}
