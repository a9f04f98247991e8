import { GroupService } from "../../core/entities/GroupService";
import { GroupMembershipService } from "../../people/users/GroupMembershipService";
import type { EntityPage } from "../frame/EntityPage";
import { GroupSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";

export default {
  service: GroupService,
  template: { status: "active" },
  fields: [
    commonFields.name,
    commonFields.handle,
    commonFields.description,
    commonFields.status,
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  tabs: {
    userList: {
      query: "given groups[$id]",
      add: (userId, groupId) => GroupMembershipService.Instance.addGroupUser(userId, groupId),
      remove: (userId, groupId) => GroupMembershipService.Instance.removeGroupUser(userId, groupId),
    },
    security: GroupSecurityBlocks,
  },
} satisfies EntityPage;
