import { WikiPageAdminService } from "../../core/entities/WikiPageAdminService";
import { WikiNavigationStack } from "../../programs/wiki/WikiNavigationStack";
import type { WikiPageRecord } from "../../programs/wiki/WikiPageRecord";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { NotebookSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";
import WikiVersion from "./WikiVersion";

export default {
  service: WikiPageAdminService,
  title: "Content",
  fields: [
    commonFields.name,
    {
      path: "parent",
      resource: "admin.module.parent",
      kind: FieldKind.WIKI_PAGES,
      config: { allowClear: true },
    },
    commonFields.handle,
    { path: "dispatchQuery", resource: "admin.module.dispatchQuery", kind: FieldKind.CODE },
    commonFields.status,
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  texts: [
    {
      path: "display",
      resource: "admin.tab.content",
      show: (text) => <WikiVersion text={text as string} />,
    },
  ],
  // Whoever goes on as a reader finds the way back to it.
  onLoad: (page) => WikiNavigationStack.jump(page as WikiPageRecord),
  list: { tree: { depth: 5 } },
  tabs: {
    content: true,
    attachments: true,
    entityType: "wiki",
    security: { ...NotebookSecurityBlocks, check: ({ parent }) => !parent },
  },
} satisfies EntityPage;
