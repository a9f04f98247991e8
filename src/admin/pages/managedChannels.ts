import { ManagedChannelAdminService } from "../../core/entities/ManagedChannelAdminService";
import { FieldKind } from "../../ui/forms/FieldKind";
import { managedMembers } from "../channels/ManagedChannelMemberService";
import type { EntityPage } from "../frame/EntityPage";
import { ManagedChannelSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";

export default {
  service: ManagedChannelAdminService,
  template: { status: "active" },
  fields: [
    commonFields.name,
    { path: "description", resource: "admin.module.description" },
    { path: "welcome", title: "Welcome" },
    { path: "color", resource: "admin.module.color", kind: FieldKind.COLOR },
    commonFields.icon,
    commonFields.status,
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  tabs: {
    userList: {
      query: "given managed [$id]",
      members: managedMembers,
      about:
        "They answer in this channel; without them, nobody reads it. The groups under Security open it in the phone app, with the + in their chats.",
    },
    security: ManagedChannelSecurityBlocks,
  },
} satisfies EntityPage;
