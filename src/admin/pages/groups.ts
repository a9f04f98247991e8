import { GroupService } from "../../core/entities/GroupService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { GroupSecurityBlocks } from "../security/securityBlocks";

export default {
  title: "Groups",
  service: GroupService,
  template: { status: "active" },
  fields: [
    { path: "name", resource: "admin.module.name" },
    { path: "handle", resource: "admin.module.handle", kind: FieldKind.HANDLE },
    { path: "description", resource: "admin.module.description", kind: FieldKind.BLOCK },
    { path: "status", resource: "admin.module.status", kind: FieldKind.STATUS },
    { path: "id", resource: "admin.module.id", kind: FieldKind.READONLY },
    { path: "createdAt", resource: "admin.module.created", kind: FieldKind.DATE_READONLY },
  ],
  tabs: { security: GroupSecurityBlocks },
} satisfies EntityPage;
