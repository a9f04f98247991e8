/*
 * Checks that a compute cell with a save setting saves once when it first appears, and not again
 * after its modules are loaded afresh, as when the phone discards the page and opens it anew. The
 * reset drops what the modules hold in memory, so only something kept outside them can stop the
 * second save.
 */
import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import type { CellProps } from "../CellProps";

test.each([
  { when: "it is open", isHidden: false },
  { when: "it still loads", isHidden: true },
])(
  "what a form saves as it appears is saved once, also where the phone throws the page away while $when",
  async ({ isHidden }) => {
    sessionStorage.clear();
    const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(isHidden);
    vi.stubGlobal("ResizeObserver", vi.fn());
    const cell = { tile: "compute", save: { tracker: "goals" }, options: { visual: true } };
    const props = { cell, layout: {}, updateShared: vi.fn() } as unknown as CellProps;
    const saves = async () => {
      // The reset has to come before the imports, and the spy before rendering: it must sit on the
      // same DispatchBatchSaver that the freshly imported MarkupCompute uses.
      vi.resetModules();
      const { DispatchBatchSaver } = await import("../../../dispatch/service/DispatchBatchSaver");
      const saved = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue(["item"]);
      const { renderWithTexts } = await import("../../../locales/renderWithTexts");
      const { default: MarkupCompute } = await import("./MarkupCompute");
      renderWithTexts(<MarkupCompute {...props} />);
      return saved.mock.calls.length;
    };
    expect(await saves()).toBe(1);
    hidden.mockReturnValue(true);
    // A page that was hidden from the start gets no event, as nothing about its visibility
    // changes.
    if (!isHidden) document.dispatchEvent(new Event("visibilitychange"));
    expect(await saves()).toBe(0);
    expect(screen.getByRole("status").textContent).toContain("Logged");
  },
);
