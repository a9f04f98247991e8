/*
 * Checks whether the draft key of an entry begun in the grid survives midnight: it stays the same
 * for a column without a period and changes for one that looks at the day before. The editor is
 * replaced by an output that prints its draft key, so a click on the add button is enough to read
 * it.
 */
import { fireEvent, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import type { DispatchEditorProps } from "../../../streams/editor/DispatchEditorOptions";
import { draftKey } from "../../../streams/editor/drafts";
import GridDispatchColumn from "./GridDispatchColumn";

vi.mock("../../../ui/embedded", () => ({
  DispatchEditor: (props: DispatchEditorProps) => <output>{draftKey(props)}</output>,
}));
afterEach(() => vi.useRealTimers());

test.each([
  { column: "today", period: undefined, isSame: true },
  { column: "the day before", period: "-1 day", isSame: false },
])("what was begun for $column is found the next day: $isSame", ({ period, isSame }) => {
  const keyOn = (day: string) => {
    // Only Date is faked, so real timers go on working.
    vi.useFakeTimers({ now: new Date(`${day}T12:00:00`), toFake: ["Date"] });
    const column = { title: "Weight", createTracker: "weight", period };
    const { unmount } = renderWithTexts(
      <GridDispatchColumn column={column as never} user={{ id: "ann" } as never} dispatches={[]} />,
    );
    fireEvent.click(screen.getByRole("button"));
    const key = screen.getByRole("status").textContent;
    // It is that of the row's person, not of whoever writes it.
    expect(JSON.parse(key)[1]).toMatchObject({ tracker: "weight", user: "ann" });
    // Otherwise the second day's search for a single button would find two and throw.
    unmount();
    return key;
  };
  expect(keyOn("2024-03-13") === keyOn("2024-03-14")).toBe(isSame);
});
