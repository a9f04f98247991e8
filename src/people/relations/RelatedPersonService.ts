import { Gender } from "../../core/support/records/Gender";
import { say } from "../../locales/say";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import type { RelatedPerson } from "./RelatedPerson";
import { RelationKind } from "./RelationKind";
import { relationName } from "./relationName";

const requiredFields = ["first", "last", "relation", "gender"] satisfies (keyof RelatedPerson)[];

/** Named in the language of the moment when it is drawn. */
const option = (value: string, name: () => string) => ({
  value,
  get display() {
    return name();
  },
});

const formFields: FieldSpec[] = [
  { kind: FieldKind.FIELD, path: "first", resource: "form.register.first-name", title: "First name" },
  { kind: FieldKind.FIELD, path: "last", resource: "form.register.last-name", title: "Last name" },
  { kind: FieldKind.FIELD, path: "name", resource: "relations.display-name", title: "Display name" },
  { kind: FieldKind.EMAIL, path: "email", resource: "relations.email", title: "Email (optional)" },
  {
    kind: FieldKind.PHONE,
    path: "mobile",
    resource: "relations.mobile",
    title: "Mobile number with country code (optional)",
  },
  {
    kind: FieldKind.RADIO,
    path: "gender",
    resource: "form.gender",
    title: "Gender",
    opts: [
      option(Gender.Male, () => say("gender.male", "Male")),
      option(Gender.Female, () => say("gender.female", "Female")),
      option(Gender.Other, () => say("relations.describe", "Describe")),
    ],
    config: { sort: false },
  },
  {
    kind: FieldKind.FIELD,
    path: "genderDetail",
    resource: "relations.gender-detail",
    title: "Gender description",
    conditional: { left: "gender", right: [Gender.Other] },
  },
  {
    kind: FieldKind.DATE,
    path: "dob",
    resource: "form.dob",
    title: "Date of birth",
    config: { format: "MMMM D, YYYY", openTo: "year", opensAt: "2000-01-01", isBirthday: true },
  },
  {
    kind: FieldKind.DROPDOWN,
    path: "relation",
    resource: "relations.relation",
    title: "This person is your",
    opts: [
      RelationKind.Child,
      RelationKind.Parent,
      RelationKind.Spouse,
      RelationKind.Extended,
      RelationKind.Sibling,
    ].map((kind) => option(kind, () => relationName(kind))),
    default: RelationKind.Child,
    config: { sort: false },
  },
];

/** The form of a related person, and when it is complete. */
export const RelatedPersonService = {
  formFields,

  /** What the fields show before anybody has chosen something else. */
  defaultsOf: (form: readonly FieldSpec[]): RelatedPerson =>
    Object.fromEntries(form.flatMap(({ path, default: start }) => (start ? [[path, start]] : []))),

  isValid(person: RelatedPerson, fields: readonly (keyof RelatedPerson)[] = requiredFields): boolean {
    return fields.every((field) => Boolean(person[field]));
  },
};
