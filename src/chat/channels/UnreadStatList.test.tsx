import { fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { UnreadCounter } from "../unread/UnreadCounter";
import UnreadStatList from "./UnreadStatList";

const runners = { id: "runners", kind: "group", channelName: "Runners", orgName: "Harbour", count: 1 };
const list = (...stats: object[]) => (
  <MemoryRouter>
    <UnreadStatList stats={stats as never} />
  </MemoryRouter>
);

test("a chat that was marked as read is listed again when somebody writes in it", async () => {
  vi.spyOn(UnreadCounter.Instance, "updateReadStatus").mockResolvedValue();
  const { rerender } = renderWithTexts(list(runners));
  fireEvent.click(screen.getByRole("button", { name: "Mark as read" }));
  await vi.waitFor(() => expect(screen.queryByText("Runners")).toBeNull(), 5000);
  // The next message came before the server was asked again: its answers never lack the chat.
  rerender(list({ ...runners }));
  expect(screen.getByText("Runners")).toBeTruthy();
});

test("a chat that was swiped away, but could not be marked as read, stands in its place again", async () => {
  vi.spyOn(Platform, "isMobile", "get").mockReturnValue(true);
  vi.spyOn(UnreadCounter.Instance, "updateReadStatus").mockRejectedValue(new Error());
  const { container } = renderWithTexts(list(runners));
  const line = container.querySelector(".unread-swipe")!;
  fireEvent.scroll(line, { target: { scrollLeft: 390 } });
  await vi.waitFor(() => expect(line.scrollLeft).toBe(0));
  expect(screen.getByText("Runners")).toBeTruthy();
});

test("two people's chat that the platform names in each of their orgs leaves the list with all its lines", () => {
  const { rerender } = renderWithTexts(list(runners, { ...runners, orgId: "b" }, { ...runners, id: "last" }));
  rerender(list({ ...runners, id: "last" }));
  expect(screen.getAllByText("Runners")).toHaveLength(1);
});
