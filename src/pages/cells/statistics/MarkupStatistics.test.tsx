import { act, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { IntlProvider } from "react-intl";
import { MemoryRouter } from "react-router";
import { VirtuosoMockContext } from "react-virtuoso";
import { afterEach, expect, test, vi } from "vitest";
import { AppContext } from "../../../core/server/AppContext";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { SessionService } from "../../../core/server/SessionService";
import { signedOut } from "../../../core/server/sessionEvents";
import { EventBus } from "../../../core/support/events/EventBus";
import { DispatchBatchSaver } from "../../../dispatch/service/DispatchBatchSaver";
import { fakeDispatchPage } from "../../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import "../../../streams/feed/DispatchFeed";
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

test("an entry stays counted where the platform counts it almost five seconds late", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  fakeSession();
  const tracker = { id: "t1", handle: "meal" };
  vi.spyOn(SessionService.Instance, "getTrackerList").mockReturnValue([tracker] as never);
  let storedAt = Number.POSITIVE_INFINITY;
  fakePlatform({
    createUserDispatch: () => {
      storedAt = Date.now();
      return { createUserDispatch: { id: "d1", result: true, error: null } };
    },
    queryStatistics: () => {
      const count = Date.now() - storedAt > 4600 ? 3 : 2;
      const results = [{ userId: "ann", trackerId: "t1", trackerHandle: "meal", count }];
      return { queryStatistics: { users: [{ userId: "ann" }], results } };
    },
  });
  const cell = { query: "all", stats: [{ title: "Meals", handles: ["meal"] }] };
  renderWithTexts(
    <MemoryRouter>
      <MarkupStatistics cell={cell} layout={readLayout({})} updateShared={() => {}} />
    </MemoryRouter>,
  );
  const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  await pass(50);
  DispatchBatchSaver.saveDispatch({ when: "2024-03-13", trackerId: "t1", security: "org" }, ["ann"]);
  for (const _second of [1, 2, 3, 4, 5, 6]) {
    await pass(1000);
    expect(screen.getByRole("button", { name: /^3/ })).toBeDefined();
  }
});

test("the entries behind a number can be read to the last of them, however many they are", async () => {
  const meals = Array.from({ length: 25 }, (_, index) => `m${index}`);
  const platform = fakePlatform({
    queryStatistics: {
      queryStatistics: {
        start: "2024-01-01",
        end: "2024-03-13",
        users: [{ userId: "ann" }],
        results: [{ userId: "ann", trackerId: "t1", trackerHandle: "meal", count: 26 }],
      },
    },
    dispatchData: ({ variables }) => ({
      dispatches: variables.after
        ? fakeDispatchPage("m25")
        : { ...fakeDispatchPage(...meals), pageInfo: { hasNextPage: true, endCursor: "m24" } },
    }),
  });
  const cell = { query: "all", stats: [{ title: "Meals", handles: ["meal"] }] };
  renderWithTexts(
    <VirtuosoMockContext value={{ viewportHeight: 6000, itemHeight: 100 }}>
      <MemoryRouter>
        <MarkupStatistics cell={cell} layout={readLayout({})} updateShared={() => {}} />
      </MemoryRouter>
    </VirtuosoMockContext>,
  );
  await userEvent.click(await screen.findByRole("button", { name: "26" }));
  const asked = () => platform.named("dispatchData").map(({ variables }) => variables);
  await vi.waitFor(() => expect(asked()[1]).toMatchObject({ after: "m24" }), 5000);
});

test("whoever has been silent stands out on a page that stays open", async () => {
  vi.useFakeTimers({ now: new Date(2024, 2, 13, 12), toFake: ["Date"] });
  const latestActivity = "2024-03-12T12:00:00Z";
  const results = [{ userId: "ann", trackerId: "t1", trackerHandle: "meal", count: 1, latestActivity }];
  fakePlatform({ queryStatistics: { queryStatistics: { users: [{ userId: "ann" }], results } } });
  const formatBackground = [{ range: "days > 4", color: "red" }];
  const cell = { query: "all", stats: [{ title: "Meals", handles: ["meal"], formatBackground }] };
  renderWithTexts(
    <MemoryRouter>
      <MarkupStatistics cell={cell} layout={readLayout({})} updateShared={() => {}} />
    </MemoryRouter>,
  );
  const count = await screen.findByRole("button", { name: /^1/ });
  const color = () => count.closest("td")?.style.backgroundColor;
  expect(color()).toBe("");
  vi.setSystemTime(new Date(2024, 2, 19, 12));
  act(() => void document.dispatchEvent(new Event("visibilitychange")));
  // The page may begin to follow the clock only now.
  await vi.waitFor(() => expect(color()).toBe("red"));
});
