import { ProgramKindService } from "../../core/entities/ProgramKindService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { usesOfKind } from "../participants/usesOfProgram";
import { ProgramSecurityBlocks } from "../security/securityBlocks";
import { commonFields, wholeNumber } from "./commonFields";

export default {
  service: ProgramKindService,
  title: "Program templates",
  template: { status: "active" },
  fields: [
    commonFields.name,
    { path: "sku", resource: "admin.module.sku" },
    commonFields.description,
    { path: "logoId", resource: "admin.module.logo", kind: FieldKind.ATTACHMENT_ID },
    {
      path: "infoLink",
      resource: "admin.module.infoLink",
      kind: FieldKind.WIKI_PAGES,
      config: { allowClear: true, help: "Members see no link to it." },
    },
    { path: "parentId", resource: "admin.module.parent" },
    {
      path: "duration",
      resource: "admin.module.duration",
      kind: FieldKind.NUMERIC,
      config: { isCount: true, help: "In days" },
    },
    { path: "priority", resource: "admin.module.priority", ...wholeNumber },
    { path: "signUpWindow", resource: "admin.module.signUpWindow", ...wholeNumber },
    { path: "dropGracePeriod", resource: "admin.module.dropGracePeriod", ...wholeNumber },
    commonFields.handle,
    { path: "programGroup", resource: "admin.module.programGroup", kind: FieldKind.HANDLE },
    { path: "status", resource: "admin.module.status", kind: FieldKind.ESTATUS },
    commonFields.id,
    { path: "color", resource: "admin.module.color", kind: FieldKind.COLOR },
    commonFields.created,
    commonFields.updated,
  ],
  tabs: {
    uses: usesOfKind,
    source: { path: "document", language: "json" },
    builder: "programKinds",
    alt: { path: "catalogRules", language: "json" },
    builder2: "programCatalog",
    attachments: true,
    entityType: "org",
    security: ProgramSecurityBlocks,
  },
} satisfies EntityPage;
