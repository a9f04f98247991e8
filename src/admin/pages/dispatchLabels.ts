import { LabelService } from "../../core/entities/LabelService";
import { EntityKind } from "../../core/support/records/EntityKind";
import type { EntityPage } from "../frame/EntityPage";
import { DispatchLabelSecurityBlocks } from "../security/securityBlocks";
import labels from "./labels";

export default {
  service: LabelService,
  template: { status: "active", kind: EntityKind.Dispatch, permission: "admin" },
  fields: labels.fields.map((field) =>
    field.path === "kind" ? { ...field, default: EntityKind.Dispatch } : field,
  ),
  list: { filter: ({ kind }) => kind === EntityKind.Dispatch },
  tabs: { security: DispatchLabelSecurityBlocks },
} satisfies EntityPage;
