/*
 * Tests the task lines alone and inside the day dialog. The lines are checked for their icons and
 * for what stays hidden while entries are unknown. The dialog tests mount a series day in a memory
 * router and look at where a press leads, what is restored afterwards and how an entry opens. Some
 * of this state lives in modules and outlasts an unmount, which several tests depend on.
 */
import { fireEvent, screen } from "@testing-library/react";
import { createMemoryRouter, RouterProvider } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { SessionService } from "../../core/server/SessionService";
import { dayjs } from "../../core/support/dates/dates";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ProgramDayDialog from "./ProgramDayDialog";
import { ProgramTaskList } from "./TaskLines";

// An empty icon counts as none, so the second case falls back to the smile of the tracker.
test.each([
  ["far fa-star", "star"],
  ["", "smile"],
])("a task whose icon is %j shows a %s", (taskIcon, shown) => {
  const trackers = [{ id: "t1", icon: "far fa-smile" }];
  vi.spyOn(SessionService.Instance, "getTrackerList").mockReturnValue(trackers as never);
  const day = { single: [{ variant: "mood", title: "Mood", taskIcon }] };
  const scope = { variants: [{ handle: "mood", tracker: "t1" }], date: "2026-12-29" };
  const { container } = renderWithTexts(
    <ProgramTaskList day={day} scope={scope} onDispatch={vi.fn()} onTask={vi.fn()} />,
  );
  expect(container.querySelector(`.fa-${shown}`)).toBeTruthy();
});

test("a task that was done with a photo wears its own icon again the next day", () => {
  const day = { single: [{ variant: "lunch", title: "Lunch", taskIcon: "far fa-salad" }] };
  const photo = { id: "a1", contentType: "image/jpeg" };
  // Its tracker matches the filter of the variant, and its date is that of the first render. That
  // makes the task done on 6 March and open on 7 March.
  const done = { id: "d1", trackerId: "t1", when: "2024-03-06", attachments: [photo] } as never;
  const scope = { variants: [{ handle: "lunch", filter: "t1" }], dispatches: [done] };
  const lines = (date: string) => (
    <ProgramTaskList day={day} scope={{ ...scope, date }} onDispatch={vi.fn()} onTask={vi.fn()} />
  );
  const { container, rerender } = renderWithTexts(lines("2024-03-06"));
  expect(container.querySelector(".fa-salad")).toBeNull();
  // Renders into the same tree on purpose. A circle that was carried over from the day before
  // would still show the photo in place of the salad.
  rerender(lines("2024-03-07"));
  expect(container.querySelector(".fa-salad")).toBeTruthy();
});

test("what was done before the start doesn't come back while the entries are asked for anew", () => {
  const day = { single: [{ variant: "hello", title: "Say hello" }] };
  const done = { id: "d1", trackerId: "t1", when: "2024-03-08" } as never;
  // Mounts and unmounts on each call and builds its variants afresh, so whatever is remembered
  // between calls can't come from a component or from the identity of an object.
  const isListed = (dispatches?: never[], dateMatch = "*", date = "2024-03-08") => {
    const scope = { variants: [{ handle: "hello", dateMatch, filter: "t1" }], dispatches, date };
    const { container, unmount } = renderWithTexts(
      <ProgramTaskList hideIfDone day={day} scope={scope} onDispatch={vi.fn()} onTask={vi.fn()} />,
    );
    const { textContent } = container;
    unmount();
    return textContent !== "";
  };
  // Unknown entries list the task at first. Once it was seen done it is hidden, and stays so while
  // the entries are unknown again. An empty list is an answer, so the task returns and is still
  // listed at the next unknown.
  const listed = [undefined, [done], undefined, [], undefined].map((known) => isListed(known));
  expect(listed).toEqual([true, false, false, true, true]);

  // What is due each day is open again on the next one.
  expect(isListed([done], "YYYY-MM-DD")).toBe(false);
  expect(isListed(undefined, "YYYY-MM-DD", "2024-03-09")).toBe(true);
});

/**
 * Opens the dialog for today without programs, so that the series and its single task are shown.
 */
function openDay(dateMatch: string, loading = false, done: object[] = []) {
  fakeSession();
  const jsonBase = {
    variants: [{ handle: "hello", dateMatch, filter: "t" }],
    days: [{ single: [{ variant: "hello", title: "Say hello" }] }],
  };
  const dialog = (
    <ProgramDayDialog
      open
      date={dayjs()}
      programs={[]}
      system={[{ id: "s", jsonBase }]}
      dispatches={{ s: done as never }}
      state={{ loading, isComplete: false, retry: vi.fn() }}
      onClose={vi.fn()}
    />
  );
  // The route matches every address, so the dialog stays mounted after a task has started and the
  // path alone tells whether it did.
  const router = createMemoryRouter([{ path: "*", element: dialog }]);
  const { unmount } = renderWithTexts(<RouterProvider router={router} />);
  return { unmount, path: () => router.state.location.pathname };
}

// Only the first case holds the task back: it is done once, and older entries are still on their
// way. A daily task doesn't have to wait for them.
test.each([
  { dateMatch: "*", loading: true, starts: false },
  { dateMatch: "*", loading: false, starts: true },
  { dateMatch: "YYYY-MM-DD", loading: true, starts: true },
])("a task for $dateMatch starts, while more is known soon ($loading): $starts", async (task) => {
  const { dateMatch, loading, starts } = task;
  const { path } = openDay(dateMatch, loading);
  fireEvent.click(await screen.findByText("Say hello"));
  // A memory router begins at the root, so any other path means that the task was started.
  expect(path() !== "/").toBe(starts);
});

test("who comes back from a task goes on where they were in the day, and a day that is opened anew begins at its top", async () => {
  const list = () => document.querySelector(".program-day-body")!;
  const task = () => screen.getByRole("button", { name: "To do Say hello" });
  const first = openDay("*");
  list().scrollTop = 400;
  task().focus();
  fireEvent.click(task());
  // Takes the list with its scroll position and focus off the page, so the second opening can only
  // get them from the place that was kept at the press.
  first.unmount();
  const back = openDay("*");
  expect(list().scrollTop).toBe(400);
  expect(document.activeElement).toBe(task());
  back.unmount();
  // The second opening used up the kept place, so this third one finds none.
  openDay("*");
  expect(list().scrollTop).toBe(0);
  expect(document.activeElement).not.toBe(task());
});

test("what was done is there to be read without a line", async () => {
  // Every request for the entry fails, so its text can only come from the entries that were handed
  // to the dialog.
  fakePlatform({ dispatch: () => Promise.reject(new TypeError("Failed to fetch")) });
  openDay("*", false, [{ id: "d1", trackerId: "t", when: "2024-03-08", body: "Hello, all of you" }]);
  fireEvent.click(screen.getByText("Say hello"));
  expect(await screen.findByText("Hello, all of you")).toBeTruthy();
});
