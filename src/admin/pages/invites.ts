import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { InviteSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";
import { InviteAdminService } from "./InviteAdminService";

export default {
  service: InviteAdminService,
  title: "Invites",
  fields: [
    commonFields.name,
    { path: "code", resource: "admin.module.code", kind: FieldKind.READONLY },
    { path: "description", resource: "admin.module.userTitle" },
    { path: "terms", resource: "admin.module.userTerms", kind: FieldKind.BLOCK },
    commonFields.handle,
    commonFields.id,
    commonFields.status,
  ],
  tabs: { security: { ...InviteSecurityBlocks, title: "Invite will add users to these groups" } },
} satisfies EntityPage;
