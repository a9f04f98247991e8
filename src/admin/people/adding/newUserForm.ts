import type { IntlShape } from "react-intl";
import { personalFields } from "../../../people/profile/personalFields";
import type { NewUser } from "../../../people/users/AdminUserService";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";

export const newUserForm = (intl: IntlShape): readonly FieldSpec[] => [
  { path: "email", resource: "admin.user.email", kind: FieldKind.EMAIL },
  { path: "first", resource: "form.register.first-name", kind: FieldKind.FIELD },
  { path: "last", resource: "form.register.last-name", kind: FieldKind.FIELD },
  { path: "groupId", resource: "admin.user.groupUser", kind: FieldKind.GROUPS, config: { allowClear: true } },
  { path: "mobile", resource: "admin.user.mobile", kind: FieldKind.PHONE },
  ...personalFields(intl),
  { path: "externalId", resource: "admin.user.externalId", kind: FieldKind.FIELD },
];

export const isReady = (user: Partial<NewUser>): user is NewUser =>
  [user.email, user.first, user.last].every((text) => text?.trim());
