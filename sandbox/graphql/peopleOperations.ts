/** Other people: lists, profiles, groups, follows, relations and the documents kept about them. */
import { randomUUID } from "node:crypto";
import { signInPlace } from "../places";
import { pageOf, shorter } from "../queries/pages";
import { readDocumentQuery } from "../queries/recordQueries";
import { selectMembers } from "../queries/userQuery";
import { checkLink, Refusal } from "../Refusal";
import type { Member, Org } from "../records";
import { isKnownTo, isVisibleTo, keepsDetailsOf } from "../rights";
import { changePerson, joinOrg, newPerson, type PersonDetails } from "../seed/newPerson";
import { traits } from "../traits";
import type { Caller } from "./Caller";
import type { Operations } from "./endpoint";

function memberRecord(org: Org, member: Member) {
  const { person, status, role, title, createdAt, externalId, externalStatus } = member;
  const { groups, labels } = org.records;
  return {
    ...person,
    username: person.email.split("@")[0],
    status,
    role,
    title,
    createdAt,
    externalId,
    externalStatus,
    currentSignInAt: person.lastSignInAt,
    ...(person.lastSignInAt && signInPlace(person.timezone)),
    groups: groups.filter(({ id }) => member.groups.has(id)).map(({ handle }) => handle),
    labels: labels.filter(({ id }) => member.labels.has(id)).map(({ name }) => name),
  };
}

type UsersArguments = { query: string; first?: number | null; after?: string | null };

const keptByThemselves = "Whoever has an account keeps their own details";

/** Of people whom somebody doesn't know. */
const withheld = { email: null, mobile: null, dob: null };

export function usersPage({ query, first, after }: UsersArguments, caller: Caller) {
  const { org, member, asker, platform, person } = caller;
  const { rows, ...order } = selectMembers(query, asker);
  const list = { ...order, rows: rows.filter(isVisibleTo(org, member)) };
  const page = pageOf(list, Math.min(first || 100, 50_000), after);
  const isKnown = isKnownTo(platform, person.id);
  const entries = page.entries.map((other) => ({
    ...memberRecord(org, other),
    ...(!isKnown(other.person.id) && withheld),
  }));
  return { ...page, entries };
}

/** The schema path of a value: "$.diet.kind" as ["diet", "kind"]. */
function keysOf(path: string): string[] {
  const keys = path
    .replace(/^\$\.?/, "")
    .split(".")
    .filter(Boolean);
  if (keys.length === 0 || keys.some((key) => key === "__proto__" || key === "constructor")) {
    throw new Refusal(`"${path}" is not a path into the document`);
  }
  return keys;
}

function writeDocument(caller: Caller, userId: string, changes: { path: string; value: string }[]): void {
  const { org, person } = caller;
  caller.memberOf(userId);
  if (userId !== person.id && !caller.isAdmin)
    throw new Refusal("Only admins may change another person's data");
  const document = structuredClone(org.documents.get(userId) ?? {});
  for (const { path, value } of changes) {
    const keys = keysOf(path);
    const last = keys.pop()!;
    let place: Record<string, unknown> = document;
    for (const key of keys) {
      if (typeof place[key] !== "object" || place[key] === null) place[key] = {};
      place = place[key] as Record<string, unknown>;
    }
    try {
      place[last] = JSON.parse(value);
    } catch {
      throw new Refusal(`The value of "${path}" is not JSON`);
    }
  }
  org.documents.set(userId, document);
}

export const peopleOperations: Operations = {
  users: usersPage,

  findUserById({ idList }: { idList: string[] }, { person, platform }) {
    const known = idList.filter((id) => id === person.id || platform.sharesOrg(person.id, id));
    const relatives = platform.relativesOf(person.id).filter((id) => idList.includes(id));
    const isKnown = isKnownTo(platform, person.id);
    return [...new Set([...known, ...relatives])].map((id) => ({
      ...platform.people.get(id),
      ...(!isKnown(id) && withheld),
    }));
  },

  groupsByUserId({ id }: { id: string }, caller) {
    const { groups } = caller.memberOf(id);
    return caller.org.records.groups.filter((group) => groups.has(group.id));
  },

  labels({ userId }: { userId: string }, caller) {
    const { labels } = caller.memberOf(userId);
    return caller.org.records.labels.filter((label) => labels.has(label.id));
  },

  followUser({ userId }: { userId: string }, caller) {
    caller.memberOf(userId);
    const { follows } = caller.org;
    const own = new Set(follows.get(caller.person.id));
    checkLink(own.has(userId));
    follows.set(caller.person.id, own.add(userId));
    return { id: userId, result: true };
  },

  unfollowUser({ userId }: { userId: string }, { org, person }) {
    org.follows.get(person.id)?.delete(userId);
    return { id: userId, result: true };
  },

  userRelations({ id }: { id: string }, { org, person, platform, isAdmin }) {
    if (id !== person.id && !isAdmin) throw new Refusal("Only admins may see another person's relations");
    const orgOf = (personId: string) => (org.members.has(personId) ? org.id : null);
    return platform.relations
      .filter(({ fromId, toId }) => fromId === id || toId === id)
      .map((relation) => ({
        ...relation,
        fromIdOrg: orgOf(relation.fromId),
        toIdOrg: orgOf(relation.toId),
      }));
  },

  relatedUserDetails({ id }: { id: string }, { person, platform }) {
    if (!keepsDetailsOf(platform, person.id, id)) throw new Refusal(keptByThemselves);
    return platform.people.get(id);
  },

  createRelatedUser(
    args: PersonDetails & { relation: string; email?: string; groupHandle?: string; groupId?: string },
    { org, person, platform },
  ) {
    const { relation, groupHandle, groupId, email, ...details } = args;
    if (email && platform.personByEmail(email)) {
      return { id: null, result: false, error: "This address has an account already" };
    }
    const relative = newPerson({ ...details, email: email || `${randomUUID()}@relatives.invalid` });
    platform.people.set(relative.id, relative);
    const group = org.records.groups.find(({ id, handle }) => id === groupId || handle === groupHandle);
    if (group) joinOrg(org, relative, [group.id]);
    platform.relations.push({ fromId: person.id, toId: relative.id, relation, isRecorded: true });
    return { id: relative.id, result: true };
  },

  createRelation({ toId, relation }: { toId: string; relation: string }, caller) {
    const { person, platform } = caller;
    caller.memberOf(toId);
    if (toId === person.id || platform.relativesOf(person.id).includes(toId)) {
      return { id: toId, result: false, error: "This person is related already" };
    }
    platform.relations.push({ fromId: person.id, toId, relation });
    return { id: toId, result: true };
  },

  updateRelatedUser({ id, relation, ...changes }: PersonDetails & { id: string; relation: string }, caller) {
    const { person, platform } = caller;
    if (!keepsDetailsOf(platform, person.id, id)) throw new Refusal(keptByThemselves);
    changePerson(platform.people.get(id)!, changes);
    platform.relations.find(({ fromId, toId }) => fromId === person.id && toId === id)!.relation = relation;
    return { id, result: true };
  },

  dataSchema: ({ schema }: { schema?: string }, { org }) =>
    org.records.schema.filter(({ entity, status }) => entity === schema && status === "active"),

  dataStore({ query }: { query?: string }, { org }) {
    const { userIds, path } = readDocumentQuery(query ?? "");
    const schema = org.records.schema.find(({ entity }) => entity === "graph:user");
    const entries = userIds.flatMap((userId) => {
      const document = org.documents.get(userId);
      if (!org.members.has(userId) || (!document && traits.has("unset"))) return [];
      let value: unknown = document ?? {};
      for (const key of path ?? []) {
        value = Object.hasOwn(Object(value), key) ? (value as Record<string, unknown>)[key] : undefined;
      }
      if (value === undefined) return [];
      return [{ id: userId, userId, text: JSON.stringify(value), schemaId: schema?.id, schemaRevision: 1 }];
    });
    const count = shorter(entries.length);
    const isShort = count < entries.length;
    const pageInfo = { count, hasNextPage: isShort, isShort };
    return { entries: entries.slice(0, count), pageInfo, elapsedTime: 0 };
  },

  updateDataStore({ entityId, path, data }: { entityId: string; path: string; data: string }, caller) {
    writeDocument(caller, entityId, [{ path, value: data }]);
    return true;
  },

  updateDataStoreList(
    { entityId, updates }: { entityId: string; updates: { path: string; value: string }[] },
    caller,
  ) {
    writeDocument(caller, entityId, updates);
    return { result: true, records: updates.length };
  },
};
