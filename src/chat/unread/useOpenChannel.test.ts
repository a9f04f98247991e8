/*
 * Renders `useOpenChannel` and counts how often it has a chat marked as read. The table mocks
 * `updateReadStatus` of the counter and so looks at the hook's decision alone. The second test
 * mocks the service below it, so the real counter changes the chat's record and the hook reacts to
 * that.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { channelRecords } from "../channels/channelRecords";
import { ReadPositionService } from "./ReadPositionService";
import { UnreadCounter } from "./UnreadCounter";
import { unreadStats } from "./unreadStats";
import { useOpenChannel } from "./useOpenChannel";

// Each hook is unmounted at once, before the glance of 500 ms is over, so the mark comes from
// leaving. A `seenUntil` of 0 is told only where the record has something unread, and an undefined
// one is not told at all.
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
  renderHook(() => useOpenChannel("chat", { seenUntil, isAnswered: false, readings: 1 })).unmount();
  expect(mark).toHaveBeenCalledTimes(told);
});

test("one's own messages are told as read when one leaves, or once the server has counted them", async () => {
  AppContext.profile = { id: "me" } as never;
  const service = ReadPositionService.Instance;
  const mark = vi.spyOn(service, "updateReadPosition").mockResolvedValue({} as never);
  const count = (unread: number) =>
    act(async () => channelRecords.learn(channelRecords.now, [{ channelId: "chat", unread }]));
  unreadStats.change({ isCounted: true });
  await count(0);
  const { rerender, unmount } = renderHook(
    (seenUntil) => useOpenChannel("chat", { seenUntil, isAnswered: true, readings: 1 }),
    { initialProps: 1 },
  );
  for (const time of [2, 3, 4]) rerender(time);
  expect(mark).not.toHaveBeenCalled();
  await count(3);
  expect(mark).toHaveBeenCalledExactlyOnceWith("chat", "", 4);
  expect(channelRecords.get("chat")?.unread).toBe(0);

  // A server that can't be told is not asked again and again.
  mark.mockRejectedValue(new Error("offline"));
  rerender(5);
  // The failed mark puts the 1 back into the record, which runs the effect again. By then `failed`
  // equals `readings`, so no third call follows.
  await count(1);
  expect(mark).toHaveBeenCalledTimes(2);

  mark.mockResolvedValue({} as never);
  // Leaving doesn't look at `failed`, so the mark for 5 is tried once more.
  unmount();
  expect(mark).toHaveBeenLastCalledWith("chat", "", 5);
  expect(mark).toHaveBeenCalledTimes(3);
});
