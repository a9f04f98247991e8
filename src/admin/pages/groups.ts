import { GroupService } from "../../core/entities/GroupService";
import type { EntityPage } from "../frame/EntityPage";
import { GroupSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";

export default {
  title: "Groups",
  service: GroupService,
  template: { status: "active" },
  fields: [
    commonFields.name,
    commonFields.handle,
    commonFields.description,
    commonFields.status,
    commonFields.id,
    commonFields.created,
  ],
  tabs: { security: GroupSecurityBlocks },
} satisfies EntityPage;
