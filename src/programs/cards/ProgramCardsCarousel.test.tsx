import { act, fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { processList } from "../../core/programs/programDays";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { dashboardDate } from "../../core/support/dates/dashboardDate";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ProgramCardsCarousel from "./ProgramCardsCarousel";

const row = (
  <MemoryRouter>
    <ProgramCardsCarousel programs={[]} default={[]} />
  </MemoryRouter>
);

test.each([
  { opened: "today's day", day: "2024-03-06", back: "WED MAR 06 2024", morning: "THU MAR 07 2024" },
  {
    opened: "the evening's day until after midnight",
    day: "2024-03-06",
    at: "2024-03-07T00:10",
    back: "WED MAR 06 2024",
    morning: "THU MAR 07 2024",
  },
  { opened: "another day", day: "2024-03-05", back: "TUE MAR 05 2024", morning: "TUE MAR 05 2024" },
  {
    opened: "another day, and chose today elsewhere,",
    day: "2024-03-05",
    chosen: "2024-03-06",
    back: "WED MAR 06 2024",
    morning: "THU MAR 07 2024",
  },
])("who left $opened open comes back to $back, and sees $morning in the morning", async (visit) => {
  const { day, at = "2024-03-06T23:50", chosen = day, back, morning } = visit;
  vi.useFakeTimers({ now: new Date("2024-03-06T23:50"), toFake: ["Date"] });
  fakeSession();
  fakePlatform({});
  LocalStore.Instance.setOrgItem(StorageKeys.dashboardZoomed, "false");
  dashboardDate.save(dayjs(day));
  const { unmount } = renderWithTexts(row);
  fireEvent.click(await screen.findByRole("button", { name: new RegExp(dayjs(day).format("LL")) }));
  unmount();
  if (chosen !== day) dashboardDate.save(dayjs(chosen));
  vi.setSystemTime(new Date(at));
  renderWithTexts(row);
  expect(screen.getByRole("dialog").textContent).toContain(back);
  vi.setSystemTime(new Date("2024-03-07T07:30"));
  act(() => void document.dispatchEvent(new Event("visibilitychange")));
  expect(screen.getByRole("dialog").textContent).toContain(morning);
});

test("the row stays at the chosen day when its reader is put into another program", async () => {
  fakeSession();
  LocalStore.Instance.setOrgItem(StorageKeys.dashboardZoomed, "false");
  fakePlatform({ dispatchData: { dispatches: fakeDispatchPage() } });
  const day = machineFormat(new Date());
  const joined = (...ids: string[]) => (
    <MemoryRouter>
      <ProgramCardsCarousel
        programs={processList(ids.map((id) => ({ id, startDate: day, duration: 28 })))}
        default={[]}
      />
    </MemoryRouter>
  );
  const { rerender } = renderWithTexts(joined("first"));
  const row = await screen.findByRole("group", { name: "Days" });
  rerender(joined("first", "second"));
  expect(screen.getByRole("group", { name: "Days" })).toBe(row);
});

test("the row stays at the chosen day when a phone is turned, and its cards fit", async () => {
  fakeSession("web");
  fakePlatform({});
  LocalStore.Instance.setOrgItem(StorageKeys.dashboardZoomed, "false");
  vi.stubGlobal("innerWidth", 844);
  renderWithTexts(row);
  const days = await screen.findByRole("group", { name: "Days" });
  const card = () => days.querySelector<HTMLElement>(".program-card-slot")!.style.width;
  const before = card();
  vi.stubGlobal("innerWidth", 390);
  act(() => void window.dispatchEvent(new Event("resize")));
  expect(screen.getByRole("group", { name: "Days" })).toBe(days);
  expect([before, card()]).toEqual(["450px", "290px"]);
});

test("the week above the row can be pressed after a swipe past the row's first day", async () => {
  vi.stubGlobal("matchMedia", () => ({ matches: true }));
  fakeSession();
  fakePlatform({});
  LocalStore.Instance.setOrgItem(StorageKeys.dashboardZoomed, "false");
  dashboardDate.save(dayjs("2024-03-06"));
  renderWithTexts(row);
  const days = await screen.findByRole("group", { name: "Days" });
  const at = (pageX: number) => ({ changedTouches: [{ identifier: 1, pageX, pageY: 0 }] });
  fireEvent.touchStart(days, at(0));
  for (const pageX of [100, 5000]) fireEvent.touchMove(days, at(pageX));
  await vi.waitFor(() => expect(document.contains(days)).toBe(false));
  fireEvent.touchEnd(days, at(5000));
  const [day] = screen.getAllByRole("button", { pressed: false });
  fireEvent.click(day!);
  await vi.waitFor(() => expect(day!.getAttribute("aria-pressed")).toBe("true"));
});

test("two quick presses on the arrow lead two weeks back", async () => {
  fakeSession();
  fakePlatform({});
  LocalStore.Instance.setOrgItem(StorageKeys.dashboardZoomed, "false");
  dashboardDate.save(dayjs("2024-03-20"));
  renderWithTexts(row);
  await screen.findByRole("group", { name: "Days" });
  const arrow = screen.getByRole("button", { name: "Previous week" });
  for (let press = 0; press < 2; press++) fireEvent.click(arrow);
  expect(screen.getByRole("button", { pressed: true }).textContent).toContain("Wed6");
});

test("who comes back from what they wrote for yesterday finds the row with what is known of it", async () => {
  fakeSession();
  LocalStore.Instance.setOrgItem(StorageKeys.dashboardZoomed, "false");
  const platform = fakePlatform({ dispatchData: { dispatches: fakeDispatchPage() } });
  const jsonBase = { dataSources: [{ query: "current user from $span" }] };
  const today = dayjs();
  const days = [today, today.subtract(1, "day")];
  for (const day of days) {
    dashboardDate.save(day);
    const { unmount } = renderWithTexts(
      <MemoryRouter>
        <ProgramCardsCarousel programs={[]} default={[{ id: "s", jsonBase }]} />
      </MemoryRouter>,
    );
    await screen.findByRole("group", { name: "Days" });
    const { textContent } = screen.getByRole("button", { pressed: true });
    expect(textContent).toContain(day.format("D"));
    unmount();
  }
  const asked = platform.named("dispatchData").map(({ variables }) => variables.query);
  expect(new Set(asked).size).toBe(1);
});
