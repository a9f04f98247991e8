import { LabelService } from "../../core/entities/LabelService";
import { EntityKind } from "../../core/support/records/EntityKind";
import { labeledPeople } from "../../people/users/memberships";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { commonFields } from "./commonFields";

export default {
  service: LabelService,
  title: "Labels",
  template: { status: "active", kind: EntityKind.User },
  fields: [
    commonFields.name,
    { path: "description", resource: "admin.module.description" },
    {
      path: "kind",
      resource: "admin.module.type",
      kind: FieldKind.DROPDOWN,
      opts: [EntityKind.User, EntityKind.Dispatch],
      default: EntityKind.User,
    },
    commonFields.handle,
    { path: "color", resource: "admin.module.color", kind: FieldKind.COLOR },
    commonFields.status,
    commonFields.id,
  ],
  list: { filter: ({ kind }) => kind !== EntityKind.Dispatch },
  tabs: {
    userList: {
      query: "given labels[$id]",
      members: labeledPeople,
    },
  },
} satisfies EntityPage;
