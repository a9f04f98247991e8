import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../../core/server/AppContext";
import { fakeSession } from "../../../core/server/fakeSession";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import type { DispatchEditorProps } from "../../../streams/editor/DispatchEditorOptions";
import MarkupTasks from "./MarkupTasks";

vi.mock("../../../ui/embedded", () => ({
  DispatchEditor: ({ opts }: DispatchEditorProps) => <output>{opts?.user ?? "whoever writes"}</output>,
}));

test("what is written for a task belongs to the person of the page", () => {
  fakeSession();
  const ownerOn = (context?: string) => {
    const cell = { tasks: [{ title: "Drink", tracker: "water" }] };
    const { unmount } = renderWithTexts(
      <MarkupTasks cell={cell} layout={{}} context={context} updateShared={() => {}} />,
    );
    fireEvent.click(screen.getByRole("button"));
    const owner = screen.getByRole("status").textContent;
    unmount();
    return owner;
  };
  expect([undefined, AppContext.userId, "ann"].map(ownerOn)).toEqual([
    "whoever writes",
    "whoever writes",
    "ann",
  ]);
});
