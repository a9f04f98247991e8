/*
 * Renders the swimlane grid against a fake platform that answers requests by name and records
 * them. The first test links all rows while one link exists already and is refused. The second
 * steers a faked clock to see how the grid takes in a changed list of records while a right is
 * being saved. Both compare the ARIA state of the switches with the requests that were sent.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { afterEach, expect, test, vi } from "vitest";
import { SwimlaneService } from "../../core/entities/SwimlaneService";
import { fakePlatform } from "../../core/server/fakePlatform";
import { signedOut } from "../../core/server/sessionEvents";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { notices } from "../../ui/notices/notices";
import SecurityGrid from "./SecurityGrid";
import { SwimlaneSecurityBlocks } from "./securityBlocks";

const groups = [{ id: "g", name: "Runners" }];

// Runs after a failed test too, so the faked clock doesn't leak into the next one.
afterEach(() => {
  vi.useRealTimers();
  signedOut.send();
});

/**
 * Two ways to refuse: an error without data, and a regular answer that says false. The grid must
 * treat them alike.
 */
const taken = [
  () =>
    Response.json({ data: null, errors: [{ message: "duplicate key value violates unique constraint" }] }),
  () => ({ addLink: false }),
];

test.each(taken)(
  'a link that is there already and is refused a second time is no failure of "Link all"',
  async (refuse) => {
    // The test ends by expecting no notice, so one left from before would spoil it.
    notices.clear();
    // Plays the server's stored links. Both queries and the mutation use this set, so a question
    // after the refusal of "a" finds it linked.
    const links = new Set(["a"]);
    const platform = fakePlatform({
      swimlaneSecurity: () => ({
        linksByType: [...links].map((entityId) => ({ entity: "swimlane", entityId, groupId: "g" })),
        swimlanes: [
          { id: "a", name: "A" },
          { id: "b", name: "B" },
        ],
      }),
      groupLinks: () => ({
        linksByType: [...links].map((entityId) => ({ entity: "swimlane", entityId, groupId: "g" })),
      }),
      addLink: ({ variables: { entityId } }: { variables: { entityId: string } }) => {
        if (links.has(entityId)) return refuse();
        links.add(entityId);
        return { addLink: true };
      },
    });
    const user = userEvent.setup();
    renderWithTexts(<SecurityGrid {...SwimlaneSecurityBlocks} groups={groups} />);
    await user.click(await screen.findByRole("button", { name: "Link all to Runners" }));
    // Two, because "a" is sent although it is linked already.
    await waitFor(() => expect(platform.named("addLink")).toHaveLength(2));
    await waitFor(() =>
      expect(
        screen
          .getAllByRole("switch")
          .map((s) => [s.getAttribute("aria-checked"), s.getAttribute("aria-disabled")]),
      ).toEqual([
        ["true", "false"],
        ["true", "false"],
      ]),
    );
    expect(notices.state).toBeUndefined();
  },
);

test("a record that the server lists seconds later gets its row, and no right moves under the finger", async () => {
  // Only these are faked. Others, such as setInterval and queueMicrotask, stay real.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date", "performance"] });
  const routes = { id: "r", name: "Routes" };
  let swimlanes = [{ id: "l", name: "Laps" }, routes];
  const platform = fakePlatform({
    swimlaneSecurity: () => ({ linksByType: [], swimlanes }),
    createSwimlane: { createSwimlane: "a" },
    // Pressed at 3 seconds, the right is answered at 7. The switches are read at 6, so "true"
    // there is shown ahead of the answer.
    addLink: async () => {
      await new Promise((resolve) => setTimeout(resolve, 4000));
      return { addLink: true };
    },
  });
  // Moves the clock within `act`, so that what the timers and promises change is rendered before
  // the next line.
  const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  // Made before the grid opens. The first list lacks the new id "a", which gives the grid a reason
  // to read again.
  await SwimlaneService.Instance.create();
  renderWithTexts(<SecurityGrid {...SwimlaneSecurityBlocks} groups={groups} />);
  await pass(3000);
  // Laps goes and two records come, both ahead of Routes in the server's order.
  swimlanes = [{ id: "a", name: "Arrivals" }, { id: "b", name: "Breaks" }, routes];
  fireEvent.click(screen.getByRole("switch", { name: "Routes: Runners" }));
  await pass(3000);
  const rights = screen.getAllByRole("switch").map((s) => [s.ariaLabel, s.getAttribute("aria-checked")]);
  // Laps still holds the first place and the new ones stand at the end, so the switch of Routes is
  // where it was when pressed.
  expect(rights).toEqual([
    ["Laps: Runners", "false"],
    ["Routes: Runners", "true"],
    ["Arrivals: Runners", "false"],
    ["Breaks: Runners", "false"],
  ]);
  // The right itself has the grid read no more.
  await pass(10_000);
  // The read on opening and the one that brought the new records.
  expect(platform.named("swimlaneSecurity")).toHaveLength(2);

  // What is gone only keeps its place.
  fireEvent.click(screen.getByRole("button", { name: "Link all to Runners" }));
  await pass(5000);
  const linked = platform.named("addLink").map(({ variables }) => variables.entityId);
  // The first "r" is the single press. "Link all" then sends the rows in their order, "r" again
  // among them, and leaves out "l", which is no longer listed.
  expect(linked).toEqual(["r", "r", "a", "b"]);
});
