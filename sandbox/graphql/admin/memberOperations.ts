/** The people of an organisation: how they come in, what they are there, their groups, labels and devices. */
import { fire } from "../../dueRuns";
import { enterOrg } from "../../enterOrg";
import { checkLink, Refusal } from "../../Refusal";
import type { Member, Org, OrgRecord, Person } from "../../records";
import { settleChannels } from "../../rights";
import { newPerson } from "../../seed/newPerson";
import type { Caller } from "../Caller";
import { givenOnly, type Operations } from "../endpoint";
import { usersPage } from "../peopleOperations";
import { find } from "./recordOperations";

/**
 * What createUser takes. The groupId and externalId go to the membership in this org, the rest to
 * the person, who may belong to several orgs.
 */
type NewMember = Pick<Person, "email" | "first" | "last"> & {
  mobile?: string;
  groupId?: string;
  externalId?: string;
  gender?: string;
  genderDetail?: string;
  dob?: string;
};
type OfGroup = { userId: string; groupId: string };
type OfLabel = { userId: string; labelId: string };

/** Group and label memberships are the same list from both of its sides. */
function memberships(
  { org }: Caller,
  records: OrgRecord[],
  idsOf: (member: Member) => Set<string>,
  userId: string | undefined,
  recordId: string | undefined,
) {
  // An unknown userId puts undefined into this list; the test for member in the filter below then
  // drops it, so the answer is an empty list and not an error.
  const members = userId ? [org.members.get(userId)] : [...org.members.values()];
  // Without a recordId all groups or labels are wanted. The result has one entry for each pair of
  // member and record, so a member of three groups appears three times.
  const wanted = records.filter(({ id }) => !recordId || id === recordId);
  return members.flatMap((member) =>
    wanted
      .filter(({ id }) => member && idsOf(member).has(id))
      .map((record) => ({
        name: record.name,
        userId: member!.person.id,
        userName: member!.person.name,
        recordId: record.id,
        status: member!.status,
        createdAt: member!.createdAt,
      })),
  );
}

/** The last admin stays: without one nobody could let others in. */
function keepAnAdmin({ org }: Caller, member: Member, changes: Partial<Member>): void {
  // The changes are laid over the present values. For an active admin, a change of only the status
  // to something else gives false here, just as a change of only the role does.
  const staysAdmin =
    (changes.role ?? member.role) === "admin" && (changes.status ?? member.status) === "active";
  // Members are compared as objects, so the one passed in must come from org.members itself; a
  // copy would count as another admin.
  const others = [...org.members.values()].some(
    (other) => other !== member && other.role === "admin" && other.status === "active",
  );
  if (member.role === "admin" && !staysAdmin && !others) throw new Refusal("An organisation needs an admin");
}

/** Admins may also enter the organisations below theirs, and bring people there. */
function orgToJoin({ org, platform }: Caller, orgId: string | undefined): Org {
  if (!orgId || orgId === org.id) return org;
  const wanted = platform.orgs.find(({ id }) => id === orgId);
  // Climbs from the wanted org through its parents until one of them hangs directly below the
  // caller's org. With A above B above C, an admin of A who wants C passes C, then B, whose parent
  // is A, and gets C. The climb ends without success at an org whose parent is not found.
  for (let above = wanted; above; above = platform.orgs.find(({ id }) => id === above!.parentId)) {
    if (above.parentId === org.id) return wanted!;
  }
  throw new Refusal("This is no organisation below yours");
}

export const memberOperations: Operations = {
  users: usersPage,

  userDevices: ({ userId }: { userId: string }, caller) => {
    const { person } = caller.memberOf(userId);
    // Devices are kept for the whole platform and know only their person, so the list is the same
    // in whichever org it is asked for.
    return [...caller.platform.devices.values()]
      .filter(({ personId }) => personId === person.id)
      .map((device) => ({
        ...device,
        browserVersion: device.browser,
        createdAt: device.registeredAt,
        updatedAt: device.registeredAt,
        lastRegistration: device.registeredAt,
      }));
  },

  findUserBy(
    wanted: { email?: string; externalId?: string; mobile?: string; name?: string },
    { org, platform },
  ) {
    const { email, externalId, mobile } = wanted;
    const name = wanted.name?.trim().toLowerCase();
    // Numbers are compared by their digits alone: "+1 (555) 010" and "1555-010" are the same.
    const digits = (text: string) => text.replace(/\D/g, "");
    // Searches all people of the platform, not just the members, so that somebody from another org
    // can be found and added. One matching criterion is enough. An empty memberStatus marks people
    // who are not in this org.
    return [...platform.people.values()]
      .filter(
        (person) =>
          (email && person.email === email.trim().toLowerCase()) ||
          (mobile && digits(mobile) && digits(person.mobile) === digits(mobile)) ||
          (name && person.name.toLowerCase().includes(name)) ||
          (externalId && org.members.get(person.id)?.externalId === externalId),
      )
      .map((person) => ({ ...person, memberStatus: org.members.get(person.id)?.status ?? "" }));
  },

  createUser(details: NewMember, { org, platform }) {
    const email = details.email.trim().toLowerCase();
    const { first, last, mobile, gender, genderDetail, dob, groupId, externalId } = details;
    if (!/^\S+@\S+\.\S+$/.test(email)) return { result: false, error: "This is not an e-mail address" };
    const existing = platform.personByEmail(email);
    if (existing && org.members.has(existing.id))
      return { result: false, error: "This person is a member already" };
    // Somebody known to the platform is taken as they are: the name, number and other personal
    // details sent along are then ignored.
    const person = existing ?? newPerson({ email, first, last, mobile, gender, genderDetail, dob });
    // Looked up before anything is stored, because find throws for a missing group and would
    // otherwise leave a person without a membership behind.
    const group = groupId && find(org, "groups", groupId);
    platform.people.set(person.id, person);
    enterOrg(platform, org, person, group ? [group.id] : undefined).externalId = externalId ?? "";
    fire(org, "user");
    return { result: true, records: 1 };
  },

  addOrgMember({ userId, orgId, role }: { userId: string; orgId?: string; role: string }, caller) {
    const { platform } = caller;
    // From here on org is the org to join, which may lie below the caller's own.
    const org = orgToJoin(caller, orgId);
    const person = platform.people.get(userId);
    if (!person) throw new Refusal("Nobody has that id");
    // An existing membership is used again, so a member who had another status becomes active with
    // the next line and keeps groups and labels.
    const member = org.members.get(userId) ?? enterOrg(platform, org, person);
    Object.assign(member, { role: role === "admin" ? "admin" : "user", status: "active" });
    settleChannels(platform, org, [member]);
    return { id: userId, result: true };
  },

  updateMember(args: { userId: string } & Partial<Omit<Member, "groups" | "labels">>, caller) {
    const member = caller.memberOf(args.userId);
    const { status, role, externalId, title, externalStatus } = args;
    // The fields are picked by name, so other arguments, such as the userId, don't end up in the
    // member.
    const changes = givenOnly({ status, role, externalId, title, externalStatus });
    // Must run before the assignment: it compares the changes with the present role, and a refusal
    // leaves the member as it was.
    keepAnAdmin(caller, member, changes);
    Object.assign(member, changes);
    // Comes after the assignment, because it is handed the member itself and has to find the new
    // role and status there.
    settleChannels(caller.platform, caller.org, [member]);
    return { result: true, records: 1 };
  },

  // The shared memberships function calls the id recordId; it is renamed here to the word that
  // group entries use.
  groupUsers: ({ userId, groupId }: Partial<OfGroup>, caller) =>
    memberships(caller, caller.org.records.groups, ({ groups }) => groups, userId, groupId).map(
      ({ recordId, ...entry }) => ({ ...entry, groupId: recordId }),
    ),

  addGroupMembership({ userId, groupId }: OfGroup, caller) {
    const member = caller.memberOf(userId);
    checkLink(member.groups.has(groupId));
    // The id is taken from the record that find returns, so a group that this org doesn't have is
    // refused before the set changes.
    member.groups.add(find(caller.org, "groups", groupId).id);
    settleChannels(caller.platform, caller.org, [member]);
    return { result: true, records: 1 };
  },

  removeGroupMembership({ userId, groupId }: OfGroup, caller) {
    const member = caller.memberOf(userId);
    // Set.delete tells whether the group was there. Removing an absent one is no error and reports
    // 0 records.
    const isRemoved = member.groups.delete(groupId);
    settleChannels(caller.platform, caller.org, [member]);
    return { result: true, records: isRemoved ? 1 : 0 };
  },

  labelUsers: ({ userId, labelId }: Partial<OfLabel>, caller) =>
    memberships(caller, caller.org.records.labels, ({ labels }) => labels, userId, labelId).map(
      ({ recordId, ...entry }) => ({ ...entry, labelId: recordId }),
    ),

  addUserLabel({ userId, labelId }: OfLabel, caller) {
    const { labels } = caller.memberOf(userId);
    checkLink(labels.has(labelId));
    labels.add(find(caller.org, "labels", labelId).id);
    return { id: labelId, result: true };
  },

  removeUserLabel({ userId, labelId }: OfLabel, caller) {
    // Deleting a label that the member doesn't have changes nothing and gives the same answer.
    caller.memberOf(userId).labels.delete(labelId);
    return { id: labelId, result: true };
  },
};
