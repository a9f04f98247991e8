import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { fakeSession } from "../../../core/server/fakeSession";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import type { DispatchEditorProps } from "../../../streams/editor/DispatchEditorOptions";
import MarkupTasks from "./MarkupTasks";

vi.mock("../../../ui/embedded", () => ({
  DispatchEditor: ({ opts }: DispatchEditorProps) => <output>{opts?.user ?? "whoever writes"}</output>,
}));

test("what is written for a task on somebody's page is its author's own", () => {
  fakeSession();
  const cell = { tasks: [{ title: "Drink", tracker: "water" }] };
  renderWithTexts(<MarkupTasks cell={cell} layout={{}} context="ann" updateShared={() => {}} />);
  fireEvent.click(screen.getByRole("button"));
  expect(screen.getByRole("status").textContent).toBe("whoever writes");
});
