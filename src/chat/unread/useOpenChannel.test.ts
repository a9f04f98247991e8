import { renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { channelRecords } from "../channels/channelRecords";
import { UnreadCounter } from "./UnreadCounter";
import { unreadStats } from "./unreadStats";
import { useOpenChannel } from "./useOpenChannel";

test.each([
  { chat: "whose unread messages were deleted", unread: 1, seenUntil: 0, told: 1 },
  { chat: "in which nobody else has written", unread: 0, seenUntil: 0, told: 0 },
  { chat: "whose messages are not there yet", unread: 1, seenUntil: undefined, told: 0 },
  { chat: "whose unread messages nobody has counted yet", seenUntil: 1, isCounted: false, told: 1 },
])("an open chat $chat is marked as read $told times", ({ unread, seenUntil, isCounted = true, told }) => {
  AppContext.profile = { id: "me" } as never;
  const mark = vi.spyOn(UnreadCounter.Instance, "updateReadStatus").mockResolvedValue();
  unreadStats.change({ isCounted });
  channelRecords.learn(channelRecords.now, [{ channelId: "chat", unread }]);
  renderHook(() => useOpenChannel("chat", seenUntil, 1)).unmount();
  expect(mark).toHaveBeenCalledTimes(told);
});
