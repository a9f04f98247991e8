/*
 * Tests schedule editing against a fake platform whose handlers keep entries in a local array, and
 * the entry dialog by itself. The first test overlaps a slow deletion, an addition and slow saves,
 * and checks that the last save happened when the platform already had the final entries. The
 * second checks when an entry over midnight can be saved.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { BrowserRouter } from "react-router";
import { afterEach, expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { renderWithTexts } from "../../locales/renderWithTexts";
import SchedulesScreen from "./SchedulesScreen";

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
afterEach(() => signedOut.send());

const rows = () =>
  [...document.querySelectorAll(".schedule-entry-row strong")].map(({ textContent }) => textContent);

// Deleting takes 300 ms and saving the schedule 500 ms, so the addition and its save run into the
// other steps. A save sent before both changes were stored would leave the platform with an
// outdated plan, so the last one is what counts.
test("a schedule is saved with an entry that was added while another was being deleted", async () => {
  fakeSession("web");
  AppContext.role = "user";
  // The address picks the schedule, so it is set before the screen is rendered.
  window.history.replaceState(null, "", "/o1/schedule?schedule=s1");
  const rest = { dispatchClusterId: "s1", startTime: 480, endTime: 540, dayMask: 1, batch: null };
  let entries = [
    { id: "e1", body: "Swim", ...rest },
    { id: "e2", body: "Walk", ...rest },
  ];
  // For each save of the schedule, the entry names that the platform had at that moment.
  const saved: string[][] = [];
  const schedule = {
    id: "s1",
    name: "Mornings",
    status: "active",
    tz: "Europe/Berlin",
    startDate: null,
    endDate: null,
    updatedAt: "2026-01-01T00:00:00Z",
    createdAt: "2026-01-01T00:00:00Z",
    entityId: null,
    entityKind: "user",
    userName: null,
    swimlaneName: null,
    trackerId: null,
    trackerName: null,
    options: null as string | null,
  };
  fakePlatform({
    dispatchClusters: () => ({ dispatchClusters: [schedule] }),
    dispatchCluster: () => ({ dispatchClusters: [{ ...schedule, entries: [...entries] }] }),
    addClusterEntryToCluster: ({ variables: { org: _, ...entry } }: { variables: { org: string } }) => {
      entries = [...entries, { ...entry, id: "e3", batch: null } as never];
      return { addClusterEntryToCluster: { id: "e3", result: true } };
    },
    deleteClusterEntry: async ({ variables: { id } }: { variables: { id: string } }) => {
      await pause(300);
      entries = entries.filter((entry) => entry.id !== id);
      return { deleteClusterEntry: { id, result: true } };
    },
    updateDispatchCluster: async () => {
      // Recorded before the pause, so an entry stored during the 500 ms isn't counted for this
      // save.
      saved.push(entries.map(({ body }) => body));
      schedule.updatedAt = new Date().toISOString();
      await pause(500);
      return { updateDispatchCluster: { result: true, id: "s1" } };
    },
    trackers: { trackers: [] },
  } as never);
  renderWithTexts(
    <BrowserRouter>
      <SchedulesScreen />
    </BrowserRouter>,
  );
  // Loaded beforehand, as in a second use.
  await import("./ClusterEntryDialog");
  fireEvent.click(await screen.findByRole("button", { name: "Delete Swim" }));
  // The list stands before the schedule's own buttons in the page, so the first Delete is the one
  // that confirms for the entry.
  fireEvent.click(screen.getAllByRole("button", { name: "Delete" })[0]!);
  fireEvent.click(screen.getByRole("button", { name: "Add schedule" }));
  const dialog = await screen.findByRole("dialog");
  fireEvent.change(await screen.findByRole("textbox", { name: "Name" }), { target: { value: "Run" } });
  fireEvent.click([...dialog.querySelectorAll("button")].find(({ textContent }) => textContent === "Save")!);
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  // The schedule is still being saved.
  fireEvent.click(await screen.findByRole("button", { name: "Add schedule" }));
  await screen.findByRole("dialog", { name: "Add schedule" });
  // By what was saved last, the platform plans.
  await waitFor(() => expect(saved.at(-1)).toEqual(["Walk", "Run"]), { timeout: 5000 });
  // Run was stored last but comes first, as the list sorts by name.
  await waitFor(() => expect(rows()).toEqual(["Run", "Walk"]));
});

test("an entry over midnight that was made elsewhere can get other days, but no other times that end too early", async () => {
  const { default: ClusterEntryDialog } = await import("./ClusterEntryDialog");
  // Times are minutes of the day: 1320 is 22:00 and 360 is 6:00, so the end lies before the start.
  const night = { id: "e1", body: "Sleep", startTime: 1320, endTime: 360, dayMask: 1 };
  renderWithTexts(<ClusterEntryDialog view={night} dispatchClusterId="s1" close={() => {}} />);
  const save = await screen.findByRole<HTMLButtonElement>("button", { name: "Save" });
  fireEvent.click(screen.getByRole("button", { name: "Tue" }));
  expect(save.disabled).toBe(false);
  fireEvent.change(screen.getByLabelText("Start"), { target: { value: "23:00" } });
  // 23:00 is 1380, still later than the end at 360. Now that a time was changed, the order counts
  // and Save is off.
  expect(save.disabled).toBe(true);
});
