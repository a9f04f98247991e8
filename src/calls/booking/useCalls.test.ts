import { renderHook, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { dayjs } from "../../core/support/dates/dates";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { useCalls } from "./useCalls";

test("a coach's appointments take their time, and what a schedule planned takes none", async () => {
  fakeSession();
  const page = fakeDispatchPage("appointment", "reminder");
  const [appointment, reminder] = page.entries!;
  Object.assign(appointment!, { startTime: "2024-03-13T10:00:00Z", endTime: "2024-03-13T10:30:00Z" });
  Object.assign(reminder!, {
    startTime: "2024-03-13T00:00:00Z",
    endTime: "2024-03-13T23:00:00Z",
    serviceId: "schedule",
  });
  fakePlatform({
    dispatchData: ({ variables }) => ({
      dispatches: String(variables.query).includes("events") ? fakeDispatchPage() : page,
    }),
  });
  const { result } = renderHook(() => useCalls(dayjs("2024-03-13"), ["coach"]));
  await waitFor(() => expect(result.current).toHaveLength(1));
  expect(result.current![0]!.start.toISOString()).toBe("2024-03-13T10:00:00.000Z");
});
