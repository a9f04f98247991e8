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

test("what is written for a task is its author's own, also on a page that names them", () => {
  fakeSession();
  const cell = { tasks: [{ title: "Drink", tracker: "water" }] };
  renderWithTexts(
    <MarkupTasks cell={cell} layout={{}} context={AppContext.userId} updateShared={() => {}} />,
  );
  fireEvent.click(screen.getByRole("button"));
  expect(screen.getByRole("status").textContent).toBe("whoever writes");
});
