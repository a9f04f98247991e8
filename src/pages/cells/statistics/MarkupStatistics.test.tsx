import { act, render } from "@testing-library/react";
import { IntlProvider } from "react-intl";
import { MemoryRouter } from "react-router";
import { afterEach, expect, test, vi } from "vitest";
import { AppContext } from "../../../core/server/AppContext";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { SessionService } from "../../../core/server/SessionService";
import { signedOut } from "../../../core/server/sessionEvents";
import { EventBus } from "../../../core/support/events/EventBus";
import { DispatchBatchSaver } from "../../../dispatch/service/DispatchBatchSaver";
import { readLayout } from "../../layouts/readLayout";
import MarkupStatistics from "./MarkupStatistics";

afterEach(() => signedOut.send());

test("an entry counts at once, and once while the server's answer is lost", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  vi.spyOn(SessionService.Instance, "getTrackerList").mockReturnValue([
    { id: "t1", handle: "meal" },
  ] as never);
  AppContext.orgId = "o1";
  AppContext.profile = { id: "ann" };
  const counted = (count: number) => ({
    queryStatistics: {
      users: [{ userId: "ann" }],
      results: [{ userId: "ann", trackerId: "t1", trackerHandle: "meal", count, latestActivity: new Date() }],
    },
  });
  const platform = fakePlatform({
    queryStatistics: counted(2),
    createUserDispatch: () => new Response("", { status: 500 }),
  });
  const pass = (milliseconds = 50) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  const cell = { query: "all", stats: [{ title: "Meals", handles: ["meal"] }] };
  const { container } = render(
    <MemoryRouter>
      <IntlProvider locale="en" onError={() => {}}>
        <MarkupStatistics cell={cell} layout={readLayout({})} updateShared={() => {}} />
      </IntlProvider>
    </MemoryRouter>,
  );
  const count = () => container.querySelector("td button")?.firstChild?.textContent;
  await pass();
  expect(count()).toBe("2");
  DispatchBatchSaver.saveDispatch({ when: "2024-03-13", trackerId: "t1" }, ["ann"]);
  await pass();
  expect(count()).toBe("3");
  platform.answers.queryStatistics = counted(3);
  EventBus.send(EventBus.DispatchLatestChange);
  await pass(1000);
  expect(count()).toBe("3");
});
