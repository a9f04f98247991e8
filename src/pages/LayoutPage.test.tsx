/*
 * Opens a layout page against a faked platform and checks when a changed layout may replace what
 * is on the screen. The tests follow one pattern: open the page, swap the platform's answers,
 * renew the session, and look at the page again. Time is faked, so minutes of rest or a whole day
 * pass at once. The last test compares a page with a day card.
 */
import { act, fireEvent, render, screen } from "@testing-library/react";
import { IntlProvider } from "react-intl";
import { MemoryRouter } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../core/server/fakePlatform";
import { fakeSession } from "../core/server/fakeSession";
import { SessionOwner } from "../core/server/SessionOwner";
import { sessionChanges } from "../core/server/sessionChanges";
import { signedOut } from "../core/server/sessionEvents";
import { dayjs } from "../core/support/dates/dates";
import LayoutDayCard from "./cards/LayoutDayCard";
import LayoutPage from "./LayoutPage";

beforeEach(() => {
  // Noon on March 13, as months count from 0. The faked clock also moves along with real time,
  // without which the polling of findBy and waitFor could stall.
  vi.useFakeTimers({ now: new Date(2024, 2, 13, 12), shouldAdvanceTime: true });
  fakeSession();
});
afterEach(() => signedOut.send());

/**
 * Lets half a second of timers and the promises between them run inside act, so that React has
 * drawn their effects before the next check.
 */
const settle = () => act(() => vi.advanceTimersByTimeAsync(500));
/** As every half hour, and after a sleep. */
const renewSession = async () => {
  // The renewal has to be complete before it is announced, and the page then needs time to fetch
  // and draw.
  await SessionOwner.Instance.renew();
  act(() => sessionChanges.announce());
  await settle();
};
const textCell = (text: string) => ({ tile: "simpleTable", data: { rows: [[text]] } });
const rowsOf = (...cells: object[]) => cells.map((cell) => ({ cols: [cell] }));
/** With all its fields, so that it can be taken from what is kept. */
const answerOf = (document: object) => {
  const names = "name kind location classification createdAt updatedAt order status".split(" ");
  const record = Object.fromEntries(names.map((name) => [name, null]));
  // The document travels as JSON text within the record, and the id is the one that open asks for.
  return { layout: { layouts: [{ ...record, id: "p1", document: JSON.stringify(document) }] } };
};

const open = () =>
  render(
    <MemoryRouter>
      <IntlProvider locale="en" onError={() => {}}>
        <LayoutPage id="p1" date="today" />
      </IntlProvider>
    </MemoryRouter>,
  );

test("a page that stays open follows its admins", async () => {
  const platform = fakePlatform({
    "POST /session": {},
    ...answerOf({ rows: rowsOf(textCell("Class at six")) }),
  });
  open();
  await screen.findByText("Class at six");
  // Changes the answers in place: the page stays mounted and meets the new layout at its next
  // request.
  Object.assign(platform.answers, answerOf({ rows: rowsOf(textCell("No class today")) }));
  await renewSession();
  await screen.findByText("No class today");
  // The page is gone from the platform, so its last text has to go too.
  Object.assign(platform.answers, { layout: { layouts: [] } });
  await renewSession();
  await vi.waitFor(() => expect(screen.queryByText("No class today")).toBeNull());
  // This answer never arrives. While the page waits, the removed text must not come back.
  platform.answers.layout = () => new Promise(() => {});
  await renewSession();
  expect(screen.queryByText("No class today")).toBeNull();
});

test("whoever is in the midst of a page stays there until they rest", async () => {
  const platform = fakePlatform({ "POST /session": {}, ...answerOf({ rows: rowsOf(textCell("Old")) }) });
  open();
  await screen.findByText("Old");
  // Three movements in successive minutes mark someone as busy, where a single one might be
  // chance.
  for (const minute of [0, 1, 2]) {
    vi.setSystemTime(new Date(2024, 2, 13, 13, minute));
    fireEvent.wheel(screen.getByText("Old"));
  }
  Object.assign(platform.answers, answerOf({ rows: rowsOf(textCell("New")) }));
  await renewSession();
  expect(screen.getByText("Old")).toBeTruthy();
  // Six minutes pass without input or another renewal by the test; the layout held back then has
  // to appear by itself.
  await act(() => vi.advanceTimersByTimeAsync(6 * 60_000));
  await screen.findByText("New");
});

test("a page that makes an entry when it is opened makes no second one because an admin changed it", async () => {
  // A compute cell without a button saves as soon as the page opens, with no click in this test.
  const visit = { tile: "compute", save: { tracker: "t1" } };
  const platform = fakePlatform({
    "POST /session": {},
    ...answerOf({ rows: rowsOf(textCell("Welcome"), visit) }),
    tracker: { trackers: [{ id: "t1", name: "Visit" }] },
    createUserDispatch: { createUserDispatch: { id: "d1", result: true, error: null } },
  });
  open();
  // The first entry must be there before the layout changes, or the count at the end would prove
  // nothing.
  await vi.waitFor(() => expect(platform.named("createUserDispatch")).toHaveLength(1));
  Object.assign(platform.answers, answerOf({ rows: rowsOf(textCell("Good to see you"), visit) }));
  // Even a day later, when nobody can count as busy, the changed layout must not save again.
  vi.setSystemTime(Date.now() + 24 * 60 * 60_000);
  await renewSession();
  await settle();
  expect(platform.named("createUserDispatch")).toHaveLength(1);
});

test("whoever is filling in a page goes on with it, and reads what it says in the end", async () => {
  const field = (property: string) => ({ tile: "field", title: property, form: { property } });
  const end = { tile: "compute", save: { tracker: "t1" }, options: { visual: "button" } };
  // Three steps: a field for the meal, a text with a field for the drink, and the saving cell.
  // Only the text differs between the two versions.
  const steps = (title: string) => ({
    pages: [[field("meal")], [textCell(title), field("drink")], [end]].map((cells) => ({
      rows: rowsOf(...cells),
    })),
  });
  const platform = fakePlatform({
    "POST /session": {},
    ...answerOf(steps("What did you drink?")),
    tracker: { trackers: [{ id: "t1", name: "Meal" }] },
    createUserDispatch: { createUserDispatch: { id: "d1", result: true, error: null } },
  });
  const goOn = async () => {
    fireEvent.click(await screen.findByRole("button", { name: "Next" }));
    await settle();
  };
  open();
  await goOn();
  // Swapped in the middle of the second step, so the old question has to remain after the renewal.
  Object.assign(platform.answers, answerOf(steps("And to drink?")));
  await renewSession();
  expect(screen.getByText("What did you drink?")).toBeTruthy();
  fireEvent.change(screen.getByRole("textbox", { name: "drink" }), { target: { value: "tea" } });
  // Another renewal, now with something typed: the field has to keep "tea".
  await renewSession();
  expect(screen.getByRole("textbox", { name: "drink" })).toHaveProperty("value", "tea");
  await goOn();
  await vi.waitFor(() => expect(platform.named("createUserDispatch")).toHaveLength(1));
  // Once the entry is made, a renewal must not lead back to the first step; no text box may show.
  await renewSession();
  expect(screen.queryByRole("textbox")).toBeNull();
  // Four hours later the page starts afresh, and its second step finally has the new question.
  vi.setSystemTime(Date.now() + 4 * 60 * 60_000);
  await renewSession();
  await screen.findByRole("textbox", { name: "meal" });
  await goOn();
  expect(screen.getByText("And to drink?")).toBeTruthy();
});

test("a period is on the same day on today's card as on a page of today", async () => {
  // The start itself is day 1, so March 10 to 13 makes day 4.
  const progress = { start: "2024-03-10", length: 10, min: -3, max: 2, background: "teal" };
  const layout = { rows: [{ cols: [{ tile: "progress", progress }] }] };
  fakePlatform({ "POST /session": {}, ...answerOf(layout) });
  open();
  await screen.findByText("DAY 4");
  // Drawn beside the page, which stays mounted; that is why two matches are expected below.
  render(
    <IntlProvider locale="en" onError={() => {}}>
      <LayoutDayCard id="p1" layout={layout} day={dayjs().startOf("day")} distance={0} />
    </IntlProvider>,
  );
  await vi.waitFor(() => expect(screen.getAllByText("DAY 4")).toHaveLength(2));
});
