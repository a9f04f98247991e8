import { channelMembers } from "../../chat/members/channelMembers";
import type { SubListOption } from "../tabs/lists/SubListOption";
import { ChannelUserList } from "./ChannelUserList";

/** A channel's members, to read. */
export const memberList: SubListOption = {
  kind: "flat",
  query: (channelId) => ChannelUserList.Instance.listFetch({ channelId }, { fetchPolicy: "no-cache" }),
  path: ChannelUserList.Instance.path,
  fields: ["userName", "createdAt", "updatedAt", "status", "addedBy"],
  headers: ["User", "First added", "Last updated", "Status", "Added by"],
  formats: [
    { kind: "text", flex: "2" },
    { kind: "datetime", flex: "1" },
    { kind: "datetime", flex: "1" },
    { kind: "text", flex: "1" },
    { kind: "uid", flex: "2" },
  ],
  identity: "userId",
};

/** The same where admins choose who takes part. */
export const editableMemberList: SubListOption = {
  ...memberList,
  present: channelMembers,
};

/** People of a channel that admins add and remove one by one. */
export const channelPeople = { query: "given channels [$id]", members: channelMembers };
