import { LabelService } from "../../core/entities/LabelService";
import type { EntityPage } from "../frame/EntityPage";
import { DispatchLabelSecurityBlocks } from "../security/securityBlocks";
import labels from "./labels";

export default {
  title: "Dispatch Labels",
  service: LabelService,
  template: { status: "active", kind: "dispatch", permission: "admin" },
  fields: labels.fields.map((field) => (field.path === "kind" ? { ...field, default: "dispatch" } : field)),
  list: { filter: ({ kind }) => kind === "dispatch" },
  tabs: { security: DispatchLabelSecurityBlocks },
} satisfies EntityPage;
