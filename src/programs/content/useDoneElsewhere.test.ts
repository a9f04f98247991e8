/*
 * Checks that the hook counts an entry as done elsewhere only if it belongs to the same content
 * and was created after the hook first rendered. Each case reshapes the first entry of a fake
 * page, announces a change on the event bus and reads what the hook then returns.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { EventBus } from "../../core/support/events/EventBus";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { useDoneElsewhere } from "./useDoneElsewhere";

const date = new Date(2027, 0, 31, 12);
const place = { id: "day-10", handle: "workout", tracker: "training", date, status: "new" };

test.each([
  { entry: "the task since", isDone: true },
  { entry: "the task an hour before", minutes: -60, isDone: false },
  { entry: "another task with the same tracker", contentHandle: "pick", isDone: false },
])(
  "an entry of $entry: done elsewhere is $isDone",
  async ({ minutes = 1, contentHandle = "workout", isDone }) => {
    fakeSession();
    const page = fakeDispatchPage("r1");
    Object.assign(page.entries![0]!, {
      createdAt: new Date(Date.now() + minutes * 60_000).toISOString(),
      data: JSON.stringify({ contentId: "day-10", contentHandle }),
    });
    const platform = fakePlatform({ dispatchData: { dispatches: page } });
    const { result } = renderHook(() => useDoneElsewhere(place));
    act(() => EventBus.sendImmediately(EventBus.DispatchLatestChange));
    await vi.waitFor(() => expect(platform.named("dispatchData")).toHaveLength(1));
    // Until an answer arrives the hook returns false as well, so without this wait the two cases
    // that expect false would pass before their entry had been looked at.
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    expect(result.current).toBe(isDone);
  },
);
