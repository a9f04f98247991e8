import type { Platform } from "./Platform";
import type { Member, Org, Person } from "./records";
import { settleChannels } from "./rights";
import { joinOrg } from "./seed/newPerson";

/** Newcomers find the channel that is for everybody, and those of their groups. */
export function enterOrg(platform: Platform, org: Org, person: Person, groupIds?: string[]): Member {
  joinOrg(org, person, groupIds);
  const member = org.members.get(person.id)!;
  for (const { orgId, handle, members } of platform.channels.values()) {
    if (orgId === org.id && handle === "everybody") members.set(person.id, member.createdAt);
  }
  settleChannels(platform, org, [member]);
  return member;
}
