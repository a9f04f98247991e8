/** The organisation, its members and their rights, as admins see and change them. */
import { randomUUID } from "node:crypto";
import { Refusal } from "../Refusal";
import type { GroupLink, Member, Org, OrgRecord } from "../records";
import { newOrg } from "../seed/newOrg";
import { joinOrg, newPerson } from "../seed/newPerson";
import { adminRecordOperations } from "./adminRecordOperations";
import type { Caller } from "./Caller";
import { messagePage } from "./chatOperations";
import { deleteDispatch, statisticsRecord } from "./dispatchOperations";
import { givenOnly, type Operations } from "./endpoint";
import { usersPage } from "./peopleOperations";
import { runRecord, ticketRecord } from "./programOperations";

/**
 * One day in milliseconds: 24 × 60 × 60 × 1000.
 */
const day = 86_400_000;

/**
 * Whoever is not "active" counts as retired, whatever the status says, so active and retired
 * always add up to the total.
 */
function orgStats({ members }: Org) {
  const all = [...members.values()];
  const active = all.filter(({ status }) => status === "active");
  // The windows overlap: an active member who last signed in three days ago counts in day7, day30,
  // day90 and day365, but not in day1. Without a sign-in the date falls back to 1970, which lies
  // outside even the longest window.
  const within = (days: number) =>
    active.filter(({ person }) => Date.now() - Date.parse(person.lastSignInAt ?? "1970-01-01") < days * day)
      .length;
  return {
    usersActive: active.length,
    usersRetired: all.length - active.length,
    usersDeleted: 0,
    usersTotal: all.length,
    day1: within(1),
    day7: within(7),
    day30: within(30),
    day90: within(90),
    day365: within(365),
  };
}

/**
 * Walks down the parentId links depth first, so a child is followed directly by its own
 * descendants. The caller's organisation is not in the list. The walk ends only if the parentId
 * links form no circle.
 */
function childrenOf({ platform, org }: Caller): Org[] {
  const below = (parentId: string): Org[] =>
    platform.orgs
      .filter((child) => child.parentId === parentId)
      .flatMap((child) => [child, ...below(child.id)]);
  return below(org.id);
}

/** Group and label memberships are the same list from both of its sides. */
function memberships(
  { org }: Caller,
  records: OrgRecord[],
  idsOf: (member: Member) => Set<string>,
  userId: string | undefined,
  recordId: string | undefined,
) {
  // An unknown userId gives a list holding just undefined. The member check in the inner filter
  // then leaves no rows, which is also why the later member! assertions hold.
  const members = userId ? [org.members.get(userId)] : [...org.members.values()];
  // A missing or empty recordId keeps all the records.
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

/**
 * Hands the id back so that the check can sit inside the expression that stores it, as in
 * addGroupMembership; a refusal then stops the call before anything is added.
 */
function known(records: OrgRecord[], id: string): string {
  if (!records.some((record) => record.id === id)) throw new Refusal("This organisation has no such record");
  return id;
}

/** The last admin stays: without one nobody could let others in. */
function keepAnAdmin({ org }: Caller, member: Member, changes: Partial<Member>): void {
  // Looks at the member as they would be after the change, with fields left out of the changes
  // keeping their present value. For the sole active admin, { role: "user" } gives false here and
  // is refused, while { title: "Head" } gives true and passes.
  const staysAdmin =
    (changes.role ?? member.role) === "admin" && (changes.status ?? member.status) === "active";
  // The member is left out by object identity, so this must be the object stored in org.members
  // and not a copy.
  const others = [...org.members.values()].some(
    (other) => other !== member && other.role === "admin" && other.status === "active",
  );
  if (member.role === "admin" && !staysAdmin && !others) throw new Refusal("An organisation needs an admin");
}

type NewMember = {
  email: string;
  first: string;
  last: string;
  mobile?: string;
  groupId?: string;
  externalId?: string;
  gender?: string;
  genderDetail?: string;
  dob?: string;
};
/**
 * The type binds the compiler only. What may really change is decided by the fields that updateOrg
 * and createChildOrg pick by name.
 */
type OrgChanges = Partial<Omit<Org, "id" | "members" | "records">> & { org: string };

/**
 * Tells linksByType in which list a link's entityId is to be looked up. Several entities can share
 * a list, as both swimlane entities do. An entity without an entry here still gets its links
 * listed, but with no name.
 */
const entityRecords: Partial<Record<string, keyof Org["records"]>> = {
  "tracker-create": "trackers",
  "swimlane-create": "swimlanes",
  swimlane: "swimlanes",
  "label-dispatch": "labels",
  layout: "layouts",
  script: "scripts",
  wiki: "pages",
  managed: "managedChannels",
  "program-kind": "programKinds",
  invite: "invites",
};

/**
 * The record operations are spread first, so an operation of the same name below would take their
 * place.
 */
export const adminOperations: Operations = {
  ...adminRecordOperations,

  org: (_: unknown, { org }) => ({ ...org, brandStatus: "active" }),
  orgChildren: (_: unknown, caller) => childrenOf(caller),
  orgStats: (_: unknown, { org }) => orgStats(org),

  updateOrg({ org: _, ...changes }: OrgChanges, { org }) {
    // Fields are picked by name, so whatever else arrives in the changes never reaches the
    // organisation.
    const { name, displayName, primaryColor, secondaryColor, actionColor } = changes;
    const { headerColor, navColor, imageColor, fontColor, options } = changes;
    try {
      // The parsed value is thrown away, as the options are stored as text. Parsing comes before
      // Object.assign so that bad JSON changes nothing, not even the colours sent with it.
      if (options) JSON.parse(options);
    } catch {
      throw new Refusal("The options are not JSON");
    }
    const given = { name, displayName, primaryColor, secondaryColor, actionColor };
    Object.assign(org, givenOnly({ ...given, headerColor, navColor, imageColor, fontColor, options }));
    return { id: org.id, result: true };
  },

  /** Whoever makes an organisation is its first admin. */
  createChildOrg({ org: _, ...details }: OrgChanges & { name: string }, { org, person, platform }) {
    const { name, primaryColor, secondaryColor, headerColor, navColor } = details;
    const colors = givenOnly({ primaryColor, secondaryColor, headerColor, navColor });
    // The parentId set here is what childrenOf follows to find the new organisation.
    const child = newOrg({ name, brand: org.brand, parentId: org.id, ...colors });
    // Joining has to come first: the next line looks up the member that it creates and raises the
    // role.
    joinOrg(child, person);
    child.members.get(person.id)!.role = "admin";
    // Clients open the last organisation of the list first; that stays the one they know.
    platform.orgs.unshift(child);
    return { id: child.id, result: true };
  },

  users: usersPage,

  userDevices: ({ userId }: { userId: string }, caller) => {
    // Devices belong to a person and not to an organisation, so the userId goes through memberOf
    // before the platform's list is searched.
    const { person } = caller.memberOf(userId);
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

  // One matching field is enough, so giving more fields widens the result. The externalId is
  // compared within the caller's organisation only, since it is kept on the member and not on the
  // person. People who are not members get an empty memberStatus.
  findUserBy(
    wanted: { email?: string; externalId?: string; mobile?: string; name?: string },
    { org, platform },
  ) {
    const { email, externalId, mobile, name } = wanted;
    // Numbers are compared by digits alone, so "+49 170-12" and "4917012" are the same. The extra
    // digits(mobile) test below stops input such as "-", which would otherwise equal every number
    // that has no digits.
    const digits = (text: string) => text.replace(/\D/g, "");
    return [...platform.people.values()]
      .filter(
        (person) =>
          (email && person.email === email.trim().toLowerCase()) ||
          (mobile && digits(mobile) && digits(person.mobile) === digits(mobile)) ||
          (name && person.name.toLowerCase() === name.trim().toLowerCase()) ||
          (externalId && org.members.get(person.id)?.externalId === externalId),
      )
      .map((person) => ({ ...person, memberStatus: org.members.get(person.id)?.status ?? "" }));
  },

  createUser(details: NewMember, { org, platform }) {
    // Trimmed and lowercased once, so that the lookup and the stored address agree. findUserBy
    // treats its input the same way.
    const email = details.email.trim().toLowerCase();
    const { first, last, mobile, gender, genderDetail, dob, groupId, externalId } = details;
    const existing = platform.personByEmail(email);
    // Existing membership is answered as a result with an error text, not thrown as a Refusal.
    if (existing && org.members.has(existing.id))
      return { result: false, error: "This person is a member already" };
    // Somebody the platform knows already is reused as they are: the names, mobile and other
    // personal details of this call are then ignored.
    const person = existing ?? newPerson({ email, first, last, mobile, gender, genderDetail, dob });
    platform.people.set(person.id, person);
    // Without a groupId joinOrg gets undefined rather than an empty list, which leaves the choice
    // of groups to it.
    joinOrg(org, person, groupId ? [known(org.records.groups, groupId)] : undefined);
    // The externalId belongs to the membership, so it can be set only after joinOrg has added the
    // member.
    org.members.get(person.id)!.externalId = externalId ?? "";
    return { result: true, records: 1 };
  },

  // Works for newcomers and members alike: a member is not joined a second time, but gets the
  // given role and becomes active again.
  addOrgMember({ userId, role }: { userId: string; role: "admin" | "user" }, { org, platform }) {
    const person = platform.people.get(userId);
    if (!person) throw new Refusal("Nobody has that id");
    if (!org.members.has(userId)) joinOrg(org, person);
    // Any role other than "admin" is stored as "user", whatever the client sent.
    Object.assign(org.members.get(userId)!, { role: role === "admin" ? "admin" : "user", status: "active" });
    return { id: userId, result: true };
  },

  updateMember(args: { userId: string } & Partial<Omit<Member, "groups" | "labels">>, caller) {
    const member = caller.memberOf(args.userId);
    // Only these five fields can change here. Groups and labels have operations of their own.
    const { status, role, externalId, title, externalStatus } = args;
    const changes = givenOnly({ status, role, externalId, title, externalStatus });
    // Must run before Object.assign, because it compares the member's present role with the one to
    // come.
    keepAnAdmin(caller, member, changes);
    Object.assign(member, changes);
    return { result: true, records: 1 };
  },

  // memberships calls the id recordId for groups and labels alike; here it is renamed to groupId.
  // With neither argument, the list covers every member in each of their groups.
  groupUsers: ({ userId, groupId }: { userId?: string; groupId?: string }, caller) =>
    memberships(caller, caller.org.records.groups, ({ groups }) => groups, userId, groupId).map(
      ({ recordId, ...entry }) => ({ ...entry, groupId: recordId }),
    ),

  addGroupMembership({ userId, groupId }: { userId: string; groupId: string }, caller) {
    // Groups are a Set, so adding one twice changes nothing, though the answer still says one
    // record.
    caller.memberOf(userId).groups.add(known(caller.org.records.groups, groupId));
    return { result: true, records: 1 };
  },

  removeGroupMembership({ userId, groupId }: { userId: string; groupId: string }, caller) {
    // The groupId is not looked up among the records, so a membership can be removed even after
    // its group was deleted. A group the member did not have gives records: 0.
    const isRemoved = caller.memberOf(userId).groups.delete(groupId);
    return { result: true, records: isRemoved ? 1 : 0 };
  },

  labelUsers: ({ userId, labelId }: { userId?: string; labelId?: string }, caller) =>
    memberships(caller, caller.org.records.labels, ({ labels }) => labels, userId, labelId).map(
      ({ recordId, ...entry }) => ({ ...entry, labelId: recordId }),
    ),

  addUserLabel({ userId, labelId }: { userId: string; labelId: string }, caller) {
    // A label id that the organisation does not have is refused before the Set changes.
    caller.memberOf(userId).labels.add(known(caller.org.records.labels, labelId));
    return { id: labelId, result: true };
  },

  removeUserLabel({ userId, labelId }: { userId: string; labelId: string }, caller) {
    // Deleting a label the member does not carry does nothing and is answered in the same way.
    caller.memberOf(userId).labels.delete(labelId);
    return { id: labelId, result: true };
  },

  linksByType({ entityList }: { entityList: string[] }, { org }) {
    return org.links
      .filter(({ entity }) => entityList.includes(entity))
      .map((link) => {
        // Undefined for entities outside entityRecords; name is then undefined too, and the link
        // is still returned.
        const kind = entityRecords[link.entity];
        const name = kind && org.records[kind].find(({ id }) => id === link.entityId)?.name;
        return { ...link, name, groupName: org.records.groups.find(({ id }) => id === link.groupId)?.name };
      });
  },

  addLink({ entity, entityId, groupId }: GroupLink, { org }) {
    const isKnown = org.links.some(
      (link) => link.entity === entity && link.entityId === entityId && link.groupId === groupId,
    );
    // The group is checked only when the link is new, since known runs inside the push.
    if (!isKnown) org.links.push({ entity, entityId, groupId: known(org.records.groups, groupId) });
    return true;
  },

  removeLink({ entity, entityId, groupId }: GroupLink, { org }) {
    // A link stays if at least one of its three fields differs. Joining the tests with "and" would
    // also drop links that share just one field, such as all those of the same group.
    org.links = org.links.filter(
      (link) => link.entity !== entity || link.entityId !== entityId || link.groupId !== groupId,
    );
    return true;
  },

  // An argument left out or empty does not narrow the list; with neither given, all links come
  // back.
  findAttachmentsBy: ({ entityId, entityType }: { entityId?: string; entityType?: string }, { org }) =>
    org.attachmentLinks.filter(
      (link) => (!entityId || link.entityId === entityId) && (!entityType || link.entityType === entityType),
    ),

  createAttachmentRelation(
    { attachmentId, entityId, entityType }: Record<"attachmentId" | "entityId" | "entityType", string>,
    { org, platform },
  ) {
    // An attachment that does not exist yields undefined here, so it gets the same refusal as one
    // of another organisation.
    if (platform.attachments.get(attachmentId)?.orgId !== org.id)
      throw new Refusal("The attachment is missing");
    const id = randomUUID();
    org.attachmentLinks.push({ id, attachmentId, entityId, entityType });
    return { id, result: true, records: 1 };
  },

  deleteAttachmentRelation({ id }: { id: string }, { org }) {
    const left = org.attachmentLinks.filter((link) => link.id !== id);
    // The difference in length tells whether the id was there: three links before and two after
    // give 1, an unknown id gives 0 and the error.
    const records = org.attachmentLinks.length - left.length;
    org.attachmentLinks = left;
    return records > 0 ? { result: true, records } : { result: false, records, error: "This link is gone" };
  },

  queryStatistics: statisticsRecord,

  // Inside the arrow the name means the imported function and not this property, so the operation
  // does not call itself.
  deleteDispatch: ({ id }: { id: string }, caller) => deleteDispatch(caller, id),

  channels: (_: unknown, { org, platform }) =>
    [...platform.channels.values()].filter(({ orgId, kind }) => orgId === org.id && kind !== "self"),

  channelUsers({ channelId }: { channelId: string }, { org, platform }) {
    const channel = platform.channels.get(channelId);
    // A missing channel fails this test too, so past this line the channel exists and belongs to
    // the organisation.
    if (channel?.orgId !== org.id) throw new Refusal("This organisation has no such channel");
    // The members map holds user ids with the time each last read the channel, so an entry unpacks
    // into the two.
    const entries = [...channel.members].map(([userId, lastRead]) => ({
      userId,
      userName: platform.people.get(userId)?.name,
      channelId,
      status: "active",
      lastRead,
      createdAt: channel.createdAt,
      updatedAt: channel.updatedAt,
      addedBy: channel.ownerId,
    }));
    return { entries, pageInfo: { count: entries.length, hasNextPage: false }, elapsedTime: 0 };
  },

  packets(
    { channel: id, first, after }: { channel: string; first?: number; after?: string },
    { org, platform },
  ) {
    const channel = platform.channels.get(id);
    if (channel?.orgId !== org.id) throw new Refusal("This organisation has no such channel");
    // Shares its paging with the chat's own packets operation; the difference is that an admin
    // need not be in the channel.
    return messagePage(channel, first, after);
  },

  deletePacket({ id }: { id: string }, { org, platform }) {
    for (const { orgId, messages } of platform.channels.values()) {
      // Channels of other organisations get -1 without a search, so their messages cannot be
      // deleted from here.
      const index = orgId === org.id ? messages.findIndex((message) => message.id === id) : -1;
      if (index < 0) continue;
      messages.splice(index, 1);
      return { id, result: true };
    }
    return { id, result: false, error: "This message is gone" };
  },

  // The given filters must all match, and one left out or empty is ignored.
  programTickets: (
    { userId, programKindId, externalId }: { userId?: string; programKindId?: string; externalId?: string },
    caller,
  ) =>
    caller.org.tickets
      .filter(
        (ticket) =>
          (!userId || ticket.userId === userId) &&
          (!programKindId || ticket.programKindId === programKindId) &&
          (!externalId || ticket.externalId === externalId),
      )
      .map((ticket) => ticketRecord(caller, ticket)),

  // memberCount is counted for the cohort, whereas trainers and dangling are counted for the whole
  // programme and so repeat on each row. With two cohorts of five and one enrolment without a
  // cohort, both rows say memberCount 5 and dangling 1.
  programCohorts: ({ programId }: { programId?: string }, { org }) =>
    org.cohorts
      .filter((cohort) => cohort.programId === programId)
      .map((cohort) => ({
        ...cohort,
        memberCount: org.enrolments.filter(({ cohortId }) => cohortId === cohort.id).length,
        trainers: org.enrolments
          .filter((entry) => entry.programId === programId && entry.role === "trainer")
          .map(({ userId }) => userId)
          .join(","),
        dangling: org.enrolments.filter((entry) => entry.programId === programId && !entry.cohortId).length,
      })),

  programParticipants: ({ userId, programId }: { userId?: string; programId?: string }, { org }) =>
    org.enrolments
      .filter(
        (entry) => (!userId || entry.userId === userId) && (!programId || entry.programId === programId),
      )
      .map((entry) => {
        const run = org.records.programs.find(({ id }) => id === entry.programId)!;
        // An enrolment can outlast the membership. The row is still listed then, only without the
        // person's names.
        const person = org.members.get(entry.userId)?.person;
        const { name, baseName, startDate, cohortName } = runRecord(org, run, entry) as Record<
          string,
          unknown
        >;
        return {
          ...entry,
          name,
          baseName,
          startDate,
          cohortName,
          firstName: person?.first,
          lastName: person?.last,
          displayName: person?.name,
        };
      }),
};
