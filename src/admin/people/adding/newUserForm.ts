import type { IntlShape } from "react-intl";
import type { NewUser } from "../../../people/users/AdminUserService";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";

export const newUserForm = ({ formatMessage }: IntlShape): readonly FieldSpec[] => [
  { path: "email", resource: "admin.user.email", kind: FieldKind.EMAIL },
  { path: "first", resource: "form.register.first-name", kind: FieldKind.FIELD },
  { path: "last", resource: "form.register.last-name", kind: FieldKind.FIELD },
  { path: "groupId", resource: "admin.user.groupUser", kind: FieldKind.GROUPS },
  { path: "mobile", resource: "admin.user.mobile", kind: FieldKind.FIELD },
  {
    path: "dob",
    resource: "form.dob",
    kind: FieldKind.DATE,
    default: "1990-01-01",
    config: { format: "ll", openTo: "year" },
  },
  {
    path: "gender",
    resource: "form.gender",
    kind: FieldKind.RADIO_LIST,
    opts: [
      ["male", formatMessage({ id: "form.male", defaultMessage: "Male" })],
      ["female", formatMessage({ id: "form.female", defaultMessage: "Female" })],
      [
        "other",
        formatMessage({ id: "form.gender-self-describe", defaultMessage: "Prefer to self describe" }),
      ],
    ],
  },
  {
    path: "genderDetail",
    resource: "form.gender-describe",
    kind: FieldKind.FIELD,
    conditional: { left: "gender", right: "other" },
  },
  { path: "externalId", resource: "admin.user.externalId", kind: FieldKind.FIELD },
];

export const isReady = (user: Partial<NewUser>): user is NewUser =>
  [user.email, user.first, user.last].every((text) => text?.trim());
