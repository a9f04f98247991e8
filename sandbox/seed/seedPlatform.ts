/*
 * Puts together all demo data in memory: people first, then two organisations with their albums
 * and channels, then relatives, schedules and branches, and at last maps by id. `everybody` grows
 * along the way, so the maps and devices are made only when everyone is in it. Several parts get a
 * generator of their own with a fixed seed, so a new draw in one does not shift the others.
 */
import { idOf } from "../ids";
import type { PlatformData, PlatformSize } from "../Platform";
import { plan } from "../plannedDispatches";
import type { Org, Person } from "../records";
import { addPicture, seedChannels } from "./channels";
import { seedDevices } from "./devices";
import { newOrg } from "./newOrg";
import { joinOrg } from "./newPerson";
import { type OrgSeed, seedOrg } from "./orgs";
import { demoAccounts, seedFamily, seedNeighbours, seedPeople } from "./people";
import { Album } from "./pictures/Album";
import { Random } from "./Random";
import { seedSchedules } from "./schedules";
import { harbourStory } from "./stories/harbour";
import { willowStory } from "./stories/willow";

/** Two organisations of a coaching company, the same at every start apart from today's date. */
export function seedPlatform({ people: peopleCount = 60, dispatches = 2400 }: PlatformSize): PlatformData {
  const everybody = seedPeople(peopleCount, new Random(20));
  const byEmail = new Map(everybody.map((person) => [person.email, person]));
  const account = (name: keyof typeof demoAccounts): Person => byEmail.get(demoAccounts[name])!;
  // Relies on `seedPeople` putting the demo accounts at the front, as it skips as many people as
  // there are accounts.
  const others = everybody.slice(Object.keys(demoAccounts).length);
  const [member, trainer, admin] = [account("member"), account("trainer"), account("admin")];

  // A smaller organisation, with a third of the others and a sixth of the dispatches. The demo
  // admin belongs to it but is not in its `adminIds`; the first of the others is, so there must be
  // at least one.
  const harbour: OrgSeed = {
    key: "harbour",
    name: "Harbour Leadership Academy",
    brand: "carvoni",
    story: harbourStory,
    colors: {
      primaryColor: "#283b6b",
      secondaryColor: "#e0a030",
      headerColor: "#283b6b",
      navColor: "#5b6478",
      imageColor: "white",
    },
    people: [trainer, admin, ...others.slice(0, Math.ceil(others.length / 3))],
    adminIds: [others[0]!.id],
    dispatches: Math.round(dispatches / 6),
  };
  // Takes what the other leaves, so rounding loses nothing: of 2400 dispatches, 400 go there and
  // 2000 come here.
  const willow: OrgSeed = {
    key: "willow",
    name: "Willow Health Coaching",
    brand: "carvoni",
    story: willowStory,
    colors: {
      primaryColor: "#1f7a6c",
      secondaryColor: "#e4763c",
      headerColor: "#1f7a6c",
      navColor: "#5a6b67",
      imageColor: "white",
    },
    people: [trainer, member, account("noMobile"), admin, account("blocked"), ...others],
    adminIds: [admin.id],
    dispatches: dispatches - harbour.dispatches,
  };
  // Willow has to stay last, because `at(-1)` means it from here on. Albums and organisations are
  // matched to their seeds by index.
  const seeds = [harbour, willow];
  const albums = seeds.map(({ key }) => new Album(idOf(key)));
  const orgs = seeds.map((seed, index) => seedOrg(seed, albums[index]!));
  const channels = orgs.flatMap((org, index) => {
    const active = [...org.members.values()].filter(({ status }) => status === "active");
    return seedChannels(
      org,
      seeds[index]!.story,
      active.slice(0, 60).map(({ person }) => person),
      new Random(index),
    );
  });

  // The demo member is put into Willow and not into Harbour, so the talk found here fits Willow's
  // album.
  const talk = channels.find(({ kind, members }) => kind === "direct" && members.has(member.id))!;
  // Has to happen before the maps are built, which copy the attachments and files out of the
  // albums. The picture is dated one day back.
  addPicture(talk, albums.at(-1)!.add("meal", member.id, new Date(Date.now() - 86_400_000).toISOString()));

  const family = seedFamily();
  // Relatives join after the channels are made, so `seedChannels` does not count them among the
  // active members.
  for (const { person } of family) {
    everybody.push(person);
    joinOrg(orgs.at(-1)!, person);
  }

  const schedules = seedSchedules(orgs.at(-1)!, member);
  // The member's own week is planned in their name, the one for the swimlane in the trainer's.
  for (const schedule of schedules)
    plan(orgs.at(-1)!, schedule, schedule.entityId === member.id ? member.id : trainer.id);
  const neighbours = seedNeighbours();
  everybody.push(...neighbours);
  // Neighbours come first in the list, and each branch takes people from its start.
  const branches = seedBranches(orgs.at(-1)!, [...neighbours, ...others.slice(-30)]);

  return {
    people: new Map(everybody.map((person) => [person.id, person])),
    // Clients open the last organisation of the list first.
    orgs: [...branches, ...orgs],
    attachments: new Map(
      albums.flatMap(({ attachments }) => attachments.map((attachment) => [attachment.id, attachment])),
    ),
    files: new Map(albums.flatMap(({ files }) => [...files])),
    channels: new Map(channels.map((channel) => [channel.id, channel])),
    devices: new Map(seedDevices(everybody, new Random(7)).map((device) => [device.id, device])),
    schedules: new Map(schedules.map((schedule) => [schedule.id, schedule])),
    relations: family.map(({ person, relation }) => ({
      fromId: member.id,
      toId: person.id,
      relation,
      isRecorded: true,
    })),
  };
}

/** Branches of an organisation, of which its admins are no members yet. */
function seedBranches({ id, brand, primaryColor, secondaryColor, records }: Org, people: Person[]): Org[] {
  const branch = (name: string, parentId: string, size: number) => {
    const org = newOrg({ id: idOf(name), name, parentId, brand, primaryColor, secondaryColor });
    // A deep copy, so that changes in a branch do not reach the parent's records. The ids inside
    // are copied too, so groups, swimlanes and trackers have the same ones in both.
    const { groups, swimlanes, trackers } = structuredClone(records);
    Object.assign(org.records, { groups, swimlanes: swimlanes.slice(0, 1), trackers });
    // Every branch starts at the same person: the 6 of Copenhagen are also among the 11 of Hamburg
    // and the 24 of North.
    for (const person of people.slice(0, size)) {
      joinOrg(org, person);
      // Only possible after joining, which puts the member into the map; the membership then dates
      // from when the person was created.
      org.members.get(person.id)!.createdAt = person.createdAt;
    }
    return org;
  };
  // Made first because two of the others need its id as their parent.
  const north = branch("Willow North", id, 24);
  return [
    north,
    branch("Willow Hamburg", north.id, 11),
    branch("Willow Copenhagen", north.id, 6),
    branch("Willow by the Sea", id, 17),
  ];
}
