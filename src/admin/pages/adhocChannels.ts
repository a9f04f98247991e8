import { ChannelAdminService } from "../channels/ChannelAdminService";
import { openChannelFields } from "../channels/channelFields";
import { channelPeople, editableMemberList } from "../channels/memberList";
import type { EntityPage } from "../frame/EntityPage";

export default {
  service: ChannelAdminService,
  title: "User created",
  template: { kind: "ad-hoc", status: "active" },
  fields: openChannelFields,
  list: { filter: ({ kind }) => kind === "ad-hoc" },
  tabs: { userList: channelPeople, subquery: editableMemberList },
} satisfies EntityPage;
