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
    // The device knows, and tells with the first profile that is saved.
    timezone: "",
    locale: "",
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
    ...Object.fromEntries(
      Object.entries(details).filter(([, value]) => value !== undefined && value !== null),
    ),
  } as Person;
}

/** What people may change about themselves and their relatives. An empty value clears the field. */
export type PersonDetails = Partial<
  Pick<
    Person,
    | "first"
    | "last"
    | "name"
    | "mobile"
    | "timezone"
    | "locale"
    | "translate"
    | "gender"
    | "genderDetail"
    | "dob"
  >
>;

export function changePerson(person: Person, details: PersonDetails): void {
  const { first, last, name, mobile, timezone, locale, translate, gender, genderDetail, dob } = details;
  const texts = { first, last, name, mobile, timezone, locale, translate, gender, genderDetail };
  for (const [field, value] of Object.entries(texts)) {
    if (value !== undefined) Object.assign(person, { [field]: value ?? "" });
  }
  if (dob !== undefined) person.dob = dob;
  person.updatedAt = new Date().toISOString();
}

/** Makes a person a member, of the group that everybody is in and of the named ones. */
export function joinOrg(org: Org, person: Person, groupIds: string[] = []): void {
  const everybody = org.records.groups.filter(({ handle }) => handle === "members").map(({ id }) => id);
  org.members.set(person.id, {
    person,
    role: "user",
    status: "active",
    title: "",
    groups: new Set([...everybody, ...groupIds]),
    labels: new Set(),
    externalId: "",
    externalStatus: "",
    createdAt: new Date().toISOString(),
  });
  // The place gives newcomers their first motto, to be changed in the profile.
  org.documents.set(person.id, { about: { motto: "Glad to be here" } });
}
