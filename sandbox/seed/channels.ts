import { idOf, xorIds } from "../ids";
import { dayHere } from "../queries/days";
import type { Attachment, Channel, Message, Org, Person } from "../records";
import type { Random } from "./Random";
import type { OrgStory } from "./stories/OrgStory";

const activity = ["Your coach has confirmed the call on Thursday.", "Three people like your last entry."];

/** Chat texts are stored escaped. */
export function escapeText(text: string): string {
  const entities: Record<string, string> = {
    "&": "&amp;",
    "<": "&lt;",
    ">": "&gt;",
    '"': "&quot;",
    "'": "&#039;",
  };
  return text.replace(/[&<>"']/g, (sign) => entities[sign]!);
}

type NewChannel = Pick<Channel, "id" | "kind" | "name"> &
  Partial<Channel> & {
    people: Person[];
    /** The texts in their order, by one of the people after the other. */
    talk: string[];
    /** Who writes, when not everybody in the channel does. */
    authors?: Person[];
    hoursAgo: number;
  };

/** A channel with a talk that ended some hours ago; whoever wrote last has read it all. */
function channelWith(seed: NewChannel, random: Random): Channel {
  const { people, talk, authors = people, hoursAgo, ...details } = seed;
  let time = Date.now() - (hoursAgo + talk.length * 3) * 3_600_000;
  const messages = talk.map((text, index): Message => {
    const body = escapeText(text);
    const isRobot = seed.kind === "self";
    const author = authors[index % authors.length]!;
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

const mostNews = 6;

/** What the robot tells somebody in their own channel: who commented on their entries, liked them, or wrote to all. */
function addNews(channel: Channel, org: Org, people: Person[], owner: Person): void {
  const names = new Map(people.map(({ id, first }) => [id, first]));
  const today = dayHere();
  const news = org.dispatches.between(undefined, today).flatMap((dispatch) => {
    const { id: uid, authorId, swimlaneId, body, comments, actions } = dispatch;
    const tell = (event: string, who: string, text: string, at: string) =>
      who !== owner.id && names.has(who) ? [{ uid, event, at, text: `${names.get(who)} ${text}` }] : [];
    const title = body.split("\r\n")[0]!.slice(0, 60);
    if (authorId !== owner.id) {
      return swimlaneId && dispatch.attachments.length > 0
        ? tell("dispatch", authorId, `posted “${title}”`, dispatch.createdAt)
        : [];
    }
    return [
      ...comments.flatMap(({ userId, text, createdAt }) =>
        tell("comment", userId, `commented: ${text}`, createdAt),
      ),
      ...actions
        .filter(({ event }) => event === "like")
        .slice(0, 1)
        .flatMap(({ userId, createdAt }) => tell("like", userId, "liked your entry", createdAt)),
    ];
  });
  const latest = news.sort((a, b) => (a.at < b.at ? -1 : 1)).slice(-mostNews);
  for (const { uid, event, at, text } of latest) {
    const body = escapeText(`${org.name} - ${text}`);
    channel.messages.push({
      ...channel.messages[0]!,
      id: idOf(`${channel.id}/${event}/${uid}/${at}`),
      body,
      payload: JSON.stringify({ text: body, uid, data: { event }, data_schema: "dispatch.json" }),
      payloadSchema: "dispatch.json",
      createdAt: at,
    });
  }
  channel.messages.sort((a, b) => (a.createdAt < b.createdAt ? -1 : 1));
}

/** Channels of every kind, around the given people: the first is the coach. */
export function seedChannels(org: Org, story: OrgStory, people: Person[], random: Random): Channel[] {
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
      talk: story.conversations[index]!,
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
      ...story.circle,
      id: idOf(`${org.id}/circle`),
      handle: "circle",
      kind: "ad-hoc",
      people: others.slice(0, 9),
      hoursAgo: 3,
      editPermission: "everyone",
    }),
    channel({
      ...own,
      ...story.group,
      id: idOf(`${org.id}/group`),
      handle: "talk",
      kind: "group",
      people: [coach, ...others.slice(0, 24)],
      hoursAgo: 26,
      editPermission: "system",
    }),
    channel({
      ...own,
      id: idOf(`${org.id}/lounge`),
      handle: "everybody",
      kind: "org",
      name: "Everybody",
      icon: "far fa-bullhorn",
      people,
      authors: [coach],
      talk: story.announcements,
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
        talk: story.supportCases[index]!,
        hoursAgo: 8 + index * 40,
        templateId: template.id,
        managedStatus: ["pending", "escalate", "done"][index]!,
        managedLatest: new Date(Date.now() - index * 3_600_000).toISOString(),
      }),
    ),
    ...people.slice(0, 8).map((person) => {
      const activities = channel({
        ...own,
        id: xorIds(person.id, org.id),
        kind: "self",
        name: "My activity",
        people: [person],
        talk: activity,
        hoursAgo: 5,
        members: new Map([[person.id, new Date(Date.now() - 86_400_000).toISOString()]]),
      });
      addNews(activities, org, people, person);
      return activities;
    }),
  ];
}
