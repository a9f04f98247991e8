/*
 * Presses buttons of a real page twice and counts what lands in `dispatchSender`, to pin down when
 * a second press means the same entry. `openPage` sets the clock and the session and draws the
 * page, but the platform has to be faked before it.
 */
import { fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { afterEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { signedOut } from "../../../core/server/sessionEvents";
import { dispatchSender } from "../../../dispatch/service/dispatchSender";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import LayoutDocumentView from "../../host/LayoutDocumentView";
import { readLayout } from "../../layouts/readLayout";

afterEach(() => signedOut.send());

/**
 * This target together with this behavior is what makes `run` treat the action as an entry.
 */
const log = { title: "Log", target: "behavior", behavior: "dispatch", params: { tracker: "t1" } };

/** Answers with how to press one of the buttons twice. */
function openPage(...actions: object[]) {
  // Only `Date` is faked: real timers go on, which `findByText` needs for its waiting.
  vi.useFakeTimers({ toFake: ["Date"] });
  fakeSession();
  const layout = readLayout({ rows: [{ cols: [{ tile: "actions", actions }] }] });
  renderWithTexts(
    <MemoryRouter>
      <LayoutDocumentView id="p1" date="today" layout={layout} callback={() => {}} />
    </MemoryRouter>,
  );
  return async (name: string) => {
    const button = await screen.findByText(name);
    fireEvent.click(button);
    // 2000 ms is beyond the 500 ms of a double tap, so only the check for a closing page can stop
    // the second press.
    vi.setSystemTime(Date.now() + 2000);
    fireEvent.click(button);
  };
}

test("who presses a button again while its form waits to close logs one entry", async () => {
  fakePlatform({});
  const pressTwice = openPage({ ...log, onComplete: "close" }, { ...log, title: "One more glass" });
  await pressTwice("Log");
  expect(dispatchSender.items).toHaveLength(1);
  // Who gave it up means another one.
  dispatchSender.discard(dispatchSender.items[0]!.id);
  // The clock stood still since the last press, so the first of these two counts as a double tap.
  // The second comes 2000 ms later and logs, as the discarded entry no longer holds it back.
  await pressTwice("Log");
  expect(dispatchSender.items).toHaveLength(1);
  // This action has no `onComplete`, so nothing waits to close and both presses count: 1 + 2 = 3.
  await pressTwice("One more glass");
  expect(dispatchSender.items).toHaveLength(3);
});

test("who gave up an entry that may have arrived can log another one", async () => {
  // `fetch` rejects with a `TypeError` when the network fails, which leaves open whether the entry
  // arrived.
  const lose = () => Promise.reject(new TypeError("Failed to fetch"));
  fakePlatform({ tracker: { trackers: [{ id: "t1" }] }, createUserDispatch: lose, dispatchData: lose });
  const pressTwice = openPage({ ...log, onComplete: "close" });
  await pressTwice("Log");
  await vi.waitFor(() => expect(dispatchSender.items[0]?.state).toBe("failed"));
  dispatchSender.discard(dispatchSender.items[0]!.id);
  await pressTwice("Log");
  // The first entry stays in the list as withdrawn, and `isClosing` passes over withdrawn ones.
  expect(dispatchSender.items.map(({ isWithdrawn }) => isWithdrawn)).toEqual([true, undefined]);
});
