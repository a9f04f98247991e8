import { act, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { DispatchBatchSaver } from "../../../dispatch/service/DispatchBatchSaver";
import { DispatchSaveResult } from "../../../dispatch/service/DispatchSaveResult";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import type { CellProps } from "../CellProps";
import MarkupCompute from "./MarkupCompute";

test("a form on a page of its own says whether it was saved", async () => {
  const saved = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue(["item"]);
  const cell = { tile: "compute", save: { tracker: "goals" }, options: { visual: true } };
  renderWithTexts(<MarkupCompute {...({ cell, updateShared: vi.fn() } as unknown as CellProps)} />);
  await vi.waitFor(() => expect(saved).toHaveBeenCalled());
  const tell = saved.mock.calls[0]![2]!;
  act(() => tell(DispatchSaveResult.Error));
  expect(screen.getByRole("status").textContent).toContain("Not sent");
  act(() => tell(DispatchSaveResult.Complete));
  expect(screen.getByRole("status").textContent).toContain("Logged");
});
