import { expect, test, vi } from "vitest";
import { ChannelKind } from "../../chat/channels/ChannelKind";
import { ProfileBatcher } from "../../people/users/ProfileBatcher";
import { findChannels } from "./findChannels";
import { userSearchQuery } from "./userSearchQuery";

const channels = [
  { channelId: "old", name: "Anna", lastWrite: "2026-01-01T10:00:00Z" },
  { channelId: "same1", name: "Joanne", lastWrite: "2026-03-01T10:00:00.100Z" },
  { channelId: "same2", name: "Planning", lastWrite: "2026-03-01T10:00:00.900Z" },
  { channelId: "other", name: "Bob", lastWrite: "2026-04-01T10:00:00Z" },
  { channelId: "nameless" },
].map((channel) => ({ kind: ChannelKind.Group, ...channel }));

test("channels are found by part of their name, newest first", () => {
  expect(findChannels(channels, "AN").map(({ channelId }) => channelId)).toEqual([
    "same2",
    "same1",
    "old",
    "nameless",
  ]);
});

test("a direct chat is found by the other person's name alone", () => {
  vi.spyOn(ProfileBatcher.Instance, "getIfLocal").mockReturnValue({
    email: null,
    name: null,
    timezone: null,
    id: "tomas",
    first: "Tomás",
    last: "Rivera",
  });
  const direct = [{ channelId: "direct", kind: ChannelKind.Direct, userId: "tomas" }];
  expect(findChannels(direct, "rive")).toEqual(direct);
  expect(findChannels(direct, "anna")).toEqual([]);
});

test("a quote can't end the text that people are searched by", () => {
  expect(userSearchQuery("o'brien' or all users")).toBe("all users where any contains ' or all users'");
});
