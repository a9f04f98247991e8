import { FieldKind } from "../../ui/forms/FieldKind";

/** One line of a user's details: label, field, how to show it, choices, the value when there is none, options. */
type UserAttribute = [
  label: string,
  field: string,
  kind?: FieldKind,
  choices?: [],
  byDefault?: string,
  options?: { format?: string; transform?: string },
];

const day = { format: "LL" };

/** Everything that an admin sees of a user. */
export const fields: UserAttribute[] = [
  ["Name", "name"],
  ["First", "first"],
  ["Last", "last"],
  ["Last signed in", "currentSignInAt", FieldKind.DATE_READONLY],
  ["Title", "title", FieldKind.FIELD],
  ["User status", "status", FieldKind.STATUS],
  ["Org status", "externalStatus"],
  ["Timezone", "timezone"],
  ["Email", "email"],
  ["Groups", "groups", FieldKind.JOIN],
  ["Labels", "labels", FieldKind.JOIN],
  ["Role", "role", FieldKind.FIELD, [], "user"],
  ["Date of birth", "dob", FieldKind.DATE_READONLY, [], undefined, day],
  ["Gender", "gender", FieldKind.FIELD],
  ["Joined", "createdAt", FieldKind.DATE_READONLY, [], undefined, day],
  ["Mobile", "mobile", FieldKind.PHONE],
  ["System Id", "id"],
  ["External id", "externalId"],
  ["Caller id", "callerId", FieldKind.PHONE],
];

/** The shorter table of a profile's administration tab. "$program" lists the user's programs. */
export const abreviated: UserAttribute[] = [
  ["Name", "name"],
  ["Last, First", "last,first"],
  ["Title", "title", FieldKind.FIELD],
  ["Last signed in", "currentSignInAt", FieldKind.DATE_READONLY],
  ["User status", "status", FieldKind.STATUS],
  ["Org status", "externalStatus"],
  ["Email", "email"],
  ["Programs", "$program"],
  ["Groups", "groups"],
  ["Labels", "labels"],
  ["Gender", "gender", FieldKind.FIELD, [], undefined, { transform: "capitalize" }],
  ["Timezone", "timezone"],
  ["Location", "locationCountry"],
  ["Joined", "createdAt", FieldKind.DATE_READONLY, [], undefined, day],
  ["Date of birth", "dob", FieldKind.DATE_READONLY, [], undefined, day],
  ["Role", "role", FieldKind.FIELD, [], "user"],
  ["Mobile", "mobile", FieldKind.PHONE],
  ["System id", "id"],
  ["External id", "externalId"],
];
