import { ChannelAdminService } from "../channels/ChannelAdminService";
import { groupChannelFields } from "../channels/channelFields";
import { memberList } from "../channels/memberList";
import type { EntityPage } from "../frame/EntityPage";
import { ChannelSecurityBlocks } from "../security/securityBlocks";

export default {
  service: ChannelAdminService,
  template: { kind: "group", status: "active" },
  fields: groupChannelFields,
  list: { filter: ({ kind }) => kind === "group" },
  tabs: { subquery: memberList, chat: true, security: ChannelSecurityBlocks },
} satisfies EntityPage;
