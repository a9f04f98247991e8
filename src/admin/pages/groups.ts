import { GroupService } from "../../core/entities/GroupService";
import { groupMembers } from "../../people/users/memberships";
import type { EntityPage } from "../frame/EntityPage";
import { isJustMade } from "../frame/handles";
import { GroupSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";

export default {
  service: GroupService,
  template: { status: "active" },
  needsHandle: (group, { name }) => Boolean(name) && isJustMade(group),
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
      members: groupMembers,
    },
    security: GroupSecurityBlocks,
  },
} satisfies EntityPage;
