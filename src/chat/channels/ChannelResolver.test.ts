import { afterEach, beforeEach, expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { signedOut } from "../../core/server/sessionEvents";
import { ChannelId } from "../../core/support/records/ChannelId";
import { ChannelResolver } from "./ChannelResolver";
import { channelRecords } from "./channelRecords";

const me = "11111111-1111-4111-8111-111111111111";
const peer = "22222222-2222-4222-8222-222222222222";
const direct = ChannelId.xorUid(me, peer)!;
const record = {
  id: direct,
  kind: "direct",
  name: "",
  status: "active",
  setting: "",
  icon: "",
  ownerId: null,
  lastMessage: null,
  lastRead: null,
  lastWrite: null,
  editPermission: null,
  writePermission: null,
  managedStatus: null,
  managedLatest: null,
  linkedChannelId: null,
};

beforeEach(() => {
  AppContext.profile = { id: me } as never;
});

afterEach(() => signedOut.send());

test("two people who have not talked yet get their channel, and its kind is known at once", async () => {
  let isCreated = false;
  const platform = fakePlatform({
    getChannel: () => ({ getChannel: isCreated ? record : null }),
    createDirectPair: () => {
      isCreated = true;
      return { createDirectPair: record };
    },
  });
  await ChannelResolver.resolve(direct);
  expect(channelRecords.get(direct)).toMatchObject({ kind: "direct", userId: peer, isListed: true });
  expect(platform.named("createDirectPair")[0]!.variables.pairUser).toBe(peer);
});

test("whoever looks at an archived chat does not get its person back", async () => {
  const lastWrite = "2024-05-01T10:00:00Z";
  const platform = fakePlatform({ getChannel: { getChannel: { ...record, lastWrite } } });
  await ChannelResolver.resolve(direct);
  expect(channelRecords.get(direct)).toMatchObject({ lastWrite, isListed: false });
  expect(platform.named("createDirectPair")).toEqual([]);
});

test("a channel that stays unknown is given up after one try to create it", async () => {
  const platform = fakePlatform({
    getChannel: { getChannel: null },
    createDirectPair: { createDirectPair: record },
  });
  await expect(ChannelResolver.resolve(direct)).rejects.toThrow();
  expect(platform.named("createDirectPair")).toHaveLength(1);
});
