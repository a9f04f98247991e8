import { act, fireEvent, screen } from "@testing-library/react";
import { BrowserRouter, Route, Routes, useNavigate } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { navigationSlot } from "../../../core/server/navigationSlot";
import { SessionService } from "../../../core/server/SessionService";
import { signedOut } from "../../../core/server/sessionEvents";
import { DispatchBatchSaver } from "../../../dispatch/service/DispatchBatchSaver";
import { fakeDispatchPage } from "../../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import LayoutDocumentView from "../../host/LayoutDocumentView";
import { readLayout } from "../../layouts/readLayout";

vi.mock("../../../ui/embedded", () => ({ DispatchEditor: () => <textarea aria-label="Editor" /> }));

beforeEach(() => {
  window.history.replaceState(null, "", "/page");
  fakeSession();
});
afterEach(() => signedOut.send());

let goTo: ReturnType<typeof useNavigate>;
function Links() {
  goTo = useNavigate();
  return null;
}

function openPage(cell: object): void {
  const layout = readLayout({ rows: [{ cols: [cell] }] });
  renderWithTexts(
    <BrowserRouter>
      <Links />
      <Routes>
        <Route path="/page" element={<LayoutDocumentView id="p1" date="today" layout={layout} />} />
        <Route path="*" element={null} />
      </Routes>
    </BrowserRouter>,
  );
}

test("a coach who writes in a grid over midnight goes on writing", async () => {
  vi.useFakeTimers({ now: new Date("2024-03-13T23:59"), toFake: ["Date"] });
  const platform = fakePlatform({
    users: { users: { entries: [{ id: "u1", name: "Ann" }] } },
    findUserById: { findUserById: [] },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  const fields = [{ render: "dispatch", title: "Today", trackers: ["mood"], createTracker: "mood" }];
  openPage({
    tile: "grid",
    grid: { users: "all users", dispatches: "all users from -7 to +0 days", fields },
  });
  fireEvent.click(await screen.findByRole("button", { name: "+ Add" }));
  const editor = await screen.findByLabelText("Editor");
  vi.setSystemTime(new Date("2024-03-14T00:01"));
  act(() => void document.dispatchEvent(new Event("visibilitychange")));
  await vi.waitFor(() => expect(platform.named("dispatchData")).toHaveLength(2));
  expect(editor.isConnected).toBe(true);
});

test("what a coach writes for somebody without an entry takes the place of the button at once", async () => {
  vi.useFakeTimers({ now: new Date("2024-03-13T10:00"), toFake: ["Date"] });
  const tracker = { id: "t1", handle: "note" };
  vi.spyOn(SessionService.Instance, "getTrackerList").mockReturnValue([tracker] as never);
  fakePlatform({
    users: { users: { entries: [{ id: "u1", name: "Ann" }] } },
    dispatchData: { dispatches: fakeDispatchPage() },
    createUserDispatch: () => new Promise(() => {}),
  });
  const fields = [{ render: "dispatch", trackers: ["note"], createTracker: "t1" }];
  openPage({
    tile: "grid",
    grid: { users: "given groups [members]", dispatches: "given groups [members] from today", fields },
  });
  const add = await screen.findByRole("button", { name: "+ Add" });
  act(() =>
    DispatchBatchSaver.saveDispatch({ when: "2024-03-13", trackerId: "t1", body: "Call her" }, ["u1"]),
  );
  await screen.findByText("Call her");
  expect(add.isConnected).toBe(false);
});

test.each([
  { who: "waits for the answer", goesTo: undefined, endsAt: "/back" },
  { who: "goes on meanwhile", goesTo: "/chat", endsAt: "/chat" },
])("who registers for a group and $who is at $endsAt then", async ({ goesTo, endsAt }) => {
  const pathResolver = { processEntry: () => ({ path: "/back", valid: true }) };
  vi.spyOn(navigationSlot, "value", "get").mockReturnValue({ pathResolver } as never);
  let answer: (() => void) | undefined;
  fakePlatform({
    groupsByUserId: { groupsByUserId: [{ id: "g1", name: "Runners", handle: "run", description: "We run" }] },
    dataStore: { dataStore: { entries: [] }, dataSchema: [] },
    updateDataStoreList: () =>
      new Promise((resolve) => {
        answer = () => resolve({ updateDataStoreList: { result: true, records: 1 } });
      }),
  });
  const behavior = [{ step: "post", action: "setAttribute", call: "$.group", value: "run" }];
  openPage({ tile: "groups", behavior, options: { back: { target: "home" } } });
  fireEvent.click(await screen.findByText("Register"));
  await vi.waitUntil(() => answer);
  if (goesTo) act(() => void goTo(goesTo));
  answer!();
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(window.location.pathname).toBe(endsAt);
});
