/*
 * Checks whose entries they are when a coach writes on a page. One test goes through cells that
 * save at once or open an editor, on a member's page and on the coach's own; the other follows the
 * link beside a cell's title. A stub in place of the editor records its options, and a spy stands
 * in for saving, so nothing is stored.
 */
import { fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { renderWithTexts } from "../../locales/renderWithTexts";
import MarkupRows from "../host/MarkupRows";
import { PageState } from "../host/PageState";
import { PageContext } from "../host/usePage";
import MarkupActions from "./actions/MarkupActions";
import type { CellProps } from "./CellProps";
import MarkupRandomSuggest from "./entries/MarkupRandomSuggest";
import MarkupCompute from "./inputs/MarkupCompute";

const opened = vi.fn();
// Keeps the rest of the module and swaps the editor alone. `vi.mock` is moved above the imports,
// which works because `opened` is first read when the stub renders.
vi.mock("../../ui/embedded", async (load) => ({
  ...(await load<object>()),
  DispatchEditor({ opts }: { opts: object }) {
    opened(opts);
    return null;
  },
}));

test("what a coach writes on a member's page is the member's", async () => {
  AppContext.profile = { id: "coach" };
  const saved = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue(["item"]);
  for (const context of ["adam", "coach"]) {
    const cell = {
      title: "Suggest",
      actions: [{ activity: "walk", title: "Log", target: "behavior", behavior: "dispatch" }],
      save: { tracker: "goals" },
    };
    const page = { cell, layout: {}, updateShared: vi.fn() } as unknown as CellProps;
    const { unmount } = renderWithTexts(
      <MemoryRouter>
        <PageContext value={new PageState()}>
          {[MarkupRandomSuggest, MarkupActions, MarkupCompute].map((Cell) => (
            <Cell key={Cell.name} {...page} context={context} />
          ))}
        </PageContext>
      </MemoryRouter>,
    );
    fireEvent.click(screen.getByRole("button", { name: "Suggest" }));
    fireEvent.click(screen.getByRole("button", { name: "Log" }));
    await vi.waitFor(() => expect(saved).toHaveBeenCalledTimes(2));
    expect(saved.mock.calls.map(([, people]) => people)).toEqual([[context], [context]]);
    // The next round counts its two saves from zero.
    saved.mockClear();
    // Otherwise the second page would add another "Suggest" button, and `getByRole` throws when it
    // finds two.
    unmount();
  }
  // One editor a page. On the coach's own page it gets no `user`, while the saves above name the
  // coach there too.
  expect(opened.mock.calls.map(([opts]) => opts.user)).toEqual(["adam", undefined]);
});

test("the link beside a cell's title begins an entry for the page's member and day", async () => {
  AppContext.profile = { id: "coach" };
  const entry = { title: "Add water", target: "post", options: { tracker: "water" } };
  const cell = { tile: "card", title: "Water", options: { links: { icon: "far fa-plus", entry } } };
  renderWithTexts(
    <MemoryRouter>
      <MarkupRows
        rows={[{ cols: [cell] }]}
        layout={{}}
        context="adam"
        date={new Date(2024, 2, 4)}
        updateShared={vi.fn()}
      />
    </MemoryRouter>,
  );
  fireEvent.click(await screen.findByRole("button", { name: "Add water" }));
  // The month in `Date` counts from 0, so the 2 above is March.
  expect(opened).toHaveBeenLastCalledWith({ user: "adam", date: "2024-03-04", tracker: "water" });
});
