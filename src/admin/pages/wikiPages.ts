import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { NotebookSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";
import { WikiPageAdminService } from "./WikiPageAdminService";

export default {
  title: "Content",
  service: WikiPageAdminService,
  fields: [
    commonFields.name,
    { path: "parent", resource: "admin.module.parent" },
    commonFields.handle,
    { path: "dispatchQuery", resource: "admin.module.dispatchQuery", kind: FieldKind.BLOCK },
    commonFields.status,
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  list: { tree: { depth: 5 } },
  tabs: {
    content: true,
    attachments: true,
    entityType: "wiki",
    security: { ...NotebookSecurityBlocks, check: ({ parent }) => !parent },
  },
} satisfies EntityPage;
