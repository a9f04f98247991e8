import { ChannelAdminService } from "../channels/ChannelAdminService";
import { openChannelFields } from "../channels/channelFields";
import { channelPeople, editableMemberList } from "../channels/memberList";
import type { EntityPage } from "../frame/EntityPage";

export default {
  service: ChannelAdminService,
  template: { kind: "org", status: "active" },
  fields: openChannelFields,
  list: { filter: ({ kind }) => kind === "org" || kind === "system" },
  tabs: { userList: channelPeople, subquery: editableMemberList, chat: true },
} satisfies EntityPage;
