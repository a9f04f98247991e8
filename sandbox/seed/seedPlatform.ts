import type { PlatformData, PlatformSize } from "../Platform";
import type { Person } from "../records";
import { addPicture, seedChannels } from "./channels";
import { type OrgSeed, seedOrg } from "./orgs";
import { demoAccounts, seedPeople } from "./people";
import { seedPictures } from "./pictures";
import { Random } from "./Random";

/** Two organisations of a coaching company, the same at every start apart from today's date. */
export function seedPlatform({ people: peopleCount = 60, dispatches = 2400 }: PlatformSize): PlatformData {
  const random = new Random(20);
  const everybody = seedPeople(peopleCount, random);
  const byEmail = new Map(everybody.map((person) => [person.email, person]));
  const account = (name: keyof typeof demoAccounts): Person => byEmail.get(demoAccounts[name])!;
  const others = everybody.slice(Object.keys(demoAccounts).length);
  const [member, trainer, admin] = [account("member"), account("trainer"), account("admin")];

  const harbour: OrgSeed = {
    key: "harbour",
    name: "Harbour Leadership Academy",
    brand: "carvoni",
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
  const willow: OrgSeed = {
    key: "willow",
    name: "Willow Health Coaching",
    brand: "carvoni",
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
  // Clients open the last organisation of the list first.
  const orgs = [seedOrg(harbour, random), seedOrg(willow, random)];
  const channels = orgs.flatMap((org) => {
    const active = [...org.members.values()].filter(({ status }) => status === "active");
    return seedChannels(
      org,
      active.slice(0, 60).map(({ person }) => person),
      random,
    );
  });

  const pictures = orgs.flatMap(seedPictures);
  const talk = channels.find(({ kind, members }) => kind === "direct" && members.has(member.id))!;
  addPicture(talk, pictures.at(-1)!.attachment);

  const [partner, child, sister] = others.slice(5, 8) as [Person, Person, Person];
  return {
    people: new Map(everybody.map((person) => [person.id, person])),
    orgs,
    attachments: new Map(pictures.map(({ attachment }) => [attachment.id, attachment])),
    files: new Map(pictures.map(({ attachment, file }) => [attachment.path, file])),
    channels: new Map(channels.map((channel) => [channel.id, channel])),
    relations: [
      { fromId: member.id, toId: partner.id, relation: "spouse" },
      { fromId: member.id, toId: child.id, relation: "child" },
      { fromId: sister.id, toId: member.id, relation: "sibling" },
    ],
  };
}
