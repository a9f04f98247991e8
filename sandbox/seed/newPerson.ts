import { randomUUID } from "node:crypto";
import type { Org, Person } from "../records";

export function newPerson(details: Partial<Person> & { email: string }): Person {
  const now = new Date().toISOString();
  const { first = "", last = "" } = details;
  return {
    id: randomUUID(),
    first,
    last,
    name: `${first} ${last}`.trim(),
    mobile: "",
    timezone: "Europe/Berlin",
    locale: "en",
    translate: "",
    dob: null,
    gender: "",
    genderDetail: "",
    callerId: "",
    createdAt: now,
    updatedAt: now,
    lastSignInAt: null,
    image: null,
    isBlocked: false,
    ...Object.fromEntries(Object.entries(details).filter(([, value]) => value !== undefined)),
  } as Person;
}

/** Makes a person a member; without named groups, of the group that everybody is in. */
export function joinOrg(org: Org, person: Person, groupIds?: string[]): void {
  const everybody = org.records.groups.filter(({ handle }) => handle === "members").map(({ id }) => id);
  org.members.set(person.id, {
    person,
    role: "user",
    status: "active",
    title: "",
    groups: new Set(groupIds ?? everybody),
    labels: new Set(),
    externalId: "",
    externalStatus: "",
    createdAt: new Date().toISOString(),
  });
}
