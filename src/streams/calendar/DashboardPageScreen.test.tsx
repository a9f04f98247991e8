import { act, fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { momentOf } from "../../core/support/dates/calendarDay";
import { dashboardDate } from "../../core/support/dates/dashboardDate";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { Platform } from "../../core/support/platform/Platform";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { progressDay } from "../../pages/cells/figures/progressDay";
import type { LayoutPageProps } from "../../pages/LayoutPageProps";
import DashboardPageScreen from "./DashboardPageScreen";

let page: LayoutPageProps;
let counted: (string | null | undefined)[];
vi.mock("../../ui/embedded", () => ({
  LayoutPage(props: LayoutPageProps) {
    page = props;
    return null;
  },
}));
vi.mock("./DispatchDayStrip", () => ({
  default({ dispatches }: { dispatches: Dispatch[] }) {
    counted = dispatches.map(({ id }) => id);
    return null;
  },
}));

const open = () => {
  Platform.initialize("mobile");
  renderWithTexts(
    <MemoryRouter>
      <DashboardPageScreen id="p1" />
    </MemoryRouter>,
  );
};

test("an entry that gets its id from the server, or comes from two sources, counts once", () => {
  open();
  const answer = (source: string, ...ids: string[]) =>
    act(() =>
      page.onData!(
        ids.map((id) => Dispatch.fromTransport<Dispatch>({ id })),
        { id: source } as never,
        { date: "2026-03-10" },
      ),
    );
  answer("meals", "waiting", "d1");
  answer("all", "d1");
  answer("meals", "d2", "d1");
  expect(counted).toEqual(["d2", "d1"]);
});

test("the day of a period a week ago is seven less than today's", () => {
  open();
  const start = machineFormat(dayjs().subtract(20, "day"));
  const period = { start, length: 40, min: -1, max: 1, background: "teal" };
  const dayOfPeriod = () =>
    progressDay(dayjs(page.date === "today" ? undefined : momentOf(String(page.date))).toDate(), period)?.day;
  expect(dayOfPeriod()).toBe(21);
  fireEvent.click(screen.getByRole("button", { name: "Previous week" }));
  expect(dayOfPeriod()).toBe(14);
});

test("a day that was chosen ahead is today once it has come, and makes way for the next one", () => {
  vi.useFakeTimers({ now: new Date("2024-03-06T10:00"), toFake: ["Date"] });
  dashboardDate.save(dayjs());
  open();
  fireEvent.click(screen.getByRole("button", { name: "Next week" }));
  // What is chosen in another window stays there.
  dashboardDate.save(dayjs("2024-03-01"));
  const seen = ["2024-03-12T10:00", "2024-03-13T10:00", "2024-03-14T10:00"].map((time) => {
    vi.setSystemTime(new Date(time));
    act(() => void document.dispatchEvent(new Event("visibilitychange")));
    return page.date;
  });
  expect(seen).toEqual(["2024-03-13", "today", "today"]);
});
