import { fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { UnreadCounter } from "../unread/UnreadCounter";
import UnreadStatList from "./UnreadStatList";

test("a chat that was marked as read is listed again when somebody writes in it", () => {
  vi.spyOn(UnreadCounter.Instance, "updateReadStatus").mockResolvedValue();
  const runners = { id: "runners", kind: "group", channelName: "Runners", orgName: "Harbour", count: 1 };
  const list = (...stats: object[]) => (
    <MemoryRouter>
      <UnreadStatList stats={stats as never} />
    </MemoryRouter>
  );
  const { rerender } = renderWithTexts(list(runners));
  fireEvent.click(screen.getByRole("button", { name: "Mark as read" }));
  rerender(list());
  rerender(list(runners));
  expect(screen.getByText("Runners")).toBeTruthy();
});
