import { act, renderHook } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { dayjs } from "../../core/support/dates/dates";
import { LocalDispatchFlags } from "../../dispatch/record/LocalDispatchFlags";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { cardWindow } from "./cardWindow";
import { useSourceDispatches } from "./useSourceDispatches";

const ownEntries = "current user, all trackers from $span";
const dataSources = [{ query: ownEntries }];

afterEach(() => signedOut.send());

test.each([
  { tasks: "daily and weekly", due: ["YYYY-MM-DD", "YYYY-WW"] },
  { tasks: "monthly", due: ["YYYY-WW", "GGGG-MM"], asked: "[GGGG-MM] from 2027-01-01 to 2027-01-31" },
  {
    tasks: "yearly",
    due: ["GGGG-MM", "YYYY"],
    on: "2027-01-10",
    asked: "[GGGG-MM,YYYY] from 2026-01-01 to 2027-01-31",
  },
  {
    tasks: "a later quarter's",
    due: ["YYYY-Q"],
    start: null,
    on: "2027-05-01",
    asked: "[YYYY-Q] from 2027-01-31 to 2027-01-31",
  },
  { tasks: "a program's single", due: ["*"], asked: "[*] from 2026-12-05 to 2027-01-31" },
  { tasks: "a series' single", due: ["*"], start: null, asked: "[*] from 1999-12-17 to 2027-01-31" },
  {
    tasks: "a brief plan's",
    due: ["YYYY"],
    query: "current user from $span",
    asked: "[YYYY] from 2027-01-01 to 2027-01-31",
  },
  { tasks: "a finished program's", due: ["GGGG-MM", "*"], duration: 7 },
  { tasks: "each 15th's", due: ["GGGG-MM", "D"], tracker: "shared" },
])("$tasks tasks ask for $asked, beside the days of the cards", async (plan) => {
  const { due, start = "2026-12-20", duration = 80, on = "2027-01-31", tracker, asked } = plan;
  const { query = ownEntries } = plan;
  vi.useFakeTimers({ now: new Date(2027, 0, 31, 12), toFake: ["Date"] });
  fakeSession();
  const platform = fakePlatform({ dispatchData: { dispatches: fakeDispatchPage() } });
  const jsonBase = {
    dataSources: [{ query }],
    variants: due.map((dateMatch) => ({ handle: dateMatch, dateMatch, filter: tracker ?? dateMatch })),
    days: [{ single: due.map((variant) => ({ variant })) }],
  };
  const sources = [{ id: "p", startDate: start, duration, jsonBase }];
  const cards = cardWindow(dayjs(on));
  const { result } = renderHook(() => useSourceDispatches(sources, cards));
  await vi.waitFor(() => expect(result.current.dispatches.p).toEqual([]));
  const [, ...more] = platform.requests.map(({ variables }) => variables.query);
  expect(more).toEqual(asked ? [`current user, given trackers ${asked}`] : []);
});

test("an entry that both questions find counts once, and an old one only with a tracker of a long task", async () => {
  vi.useFakeTimers({ now: new Date(2027, 0, 31, 12), toFake: ["Date"] });
  fakeSession();
  const walk = "2027-01-15";
  const answer = (...days: string[]) => {
    const page = fakeDispatchPage(...days);
    return {
      ...page,
      entries: page.entries!.map((entry) => ({
        ...entry!,
        trackerId: entry!.id === walk ? "walk" : "t",
        when: entry!.id,
      })),
    };
  };
  fakePlatform({
    dispatchData: ({ variables }: { variables: { query: string } }) => ({
      dispatches: variables.query.includes("given")
        ? answer("2027-01-02", walk, "2027-01-30")
        : answer("2027-01-30"),
    }),
  });
  const jsonBase = {
    dataSources,
    variants: [{ handle: "m", dateMatch: "GGGG-MM", filter: "t" }],
    days: [{ single: [{ variant: "m" }] }],
  };
  const sources = [{ id: "p", jsonBase }];
  const cards = cardWindow(dayjs());
  const { result } = renderHook(() => useSourceDispatches(sources, cards));
  const days = () => result.current.dispatches.p?.map(({ when }) => when);
  await vi.waitFor(() => expect(days()).toEqual(["2027-01-02", "2027-01-30"]));
});

test("a task is done from the press on until its entry is deleted, also where only the server knows whether the plan's question selects it", async () => {
  vi.useFakeTimers({ now: new Date(2027, 0, 31, 12), toFake: ["Date"] });
  fakeSession();
  fakePlatform({
    dispatchData: { dispatches: fakeDispatchPage() },
    createUserDispatch: { createUserDispatch: { id: "d1", result: true, error: null } },
  });
  const jsonBase = { dataSources: [{ query: "current user, given dispatch-labels [plan] from $span" }] };
  const sources = [{ id: "p", jsonBase }];
  const cards = cardWindow(dayjs());
  const { result, rerender } = renderHook(() => useSourceDispatches(sources, cards));
  await vi.waitFor(() => expect(result.current.dispatches.p).toEqual([]));
  const entry = { when: "2027-01-31", trackerId: "t", security: "org" };
  act(() => void DispatchBatchSaver.saveDispatch(entry, ["client", AppContext.userId]));
  await vi.waitFor(() =>
    expect(result.current.dispatches.p).toMatchObject([{ ...entry, id: "d1", userId: AppContext.userId }]),
  );
  LocalDispatchFlags.deleteDispatch("d1");
  rerender();
  expect(result.current.dispatches.p).toEqual([]);
});
