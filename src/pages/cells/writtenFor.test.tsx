import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { CellProps } from "./CellProps";
import MarkupRandomSuggest from "./entries/MarkupRandomSuggest";

const opened = vi.fn();
vi.mock("../../ui/embedded", () => ({
  DispatchEditor({ opts }: { opts: object }) {
    opened(opts);
    return null;
  },
}));

test("what a coach writes on a member's page is the member's", () => {
  AppContext.profile = { id: "coach" };
  const cell = { actions: [{ activity: "walk" }], title: "Suggest" };
  const page = { cell, layout: {}, updateShared: vi.fn() } as unknown as CellProps;
  for (const context of ["adam", "coach"]) {
    const { unmount } = renderWithTexts(<MarkupRandomSuggest {...page} context={context} />);
    fireEvent.click(screen.getByRole("button", { name: "Suggest" }));
    unmount();
  }
  expect(opened.mock.calls.map(([opts]) => opts.user)).toEqual(["adam", undefined]);
});
