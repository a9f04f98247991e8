/*
 * Checks the logic of the canvas without drawing it. Most tests hand a small document to functions
 * that return a changed one, or a text, and compare the result as a whole, so that a lost or an
 * added setting shows up too. The last test runs the useEditedPart hook instead, because its merge
 * depends on a document that changes between two renders.
 */
import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { setPath } from "../../core/support/documents/paths";
import { removeEntry } from "../builder/documentChanges";
import {
  addDataSource,
  addPage,
  addRow,
  dropOnRow,
  removePage,
  removeRow,
  rowsPath,
  setSpan,
} from "./canvasChanges";
import { trackerSkeleton } from "./trackerSkeleton";
import { useEditedPart } from "./useEditedPart";
import { tileLabel, tileLook } from "./widgets";
import { withPart } from "./withPart";

/**
 * One row with a cell for each name: cells("a", "b") has two cells, and cells() is an empty row.
 */
const cells = (...tiles: string[]) => ({ cols: tiles.map((tile) => ({ tile })) });

test("a page grows from nothing, and keeps what the canvas doesn't know", () => {
  const empty = { theme: "dark" };
  const rows = rowsPath(empty, 0);
  // The document has no rows yet: addRow makes the list, and the widget then lands in
  // rows[0].cols.
  const filled = dropOnRow(addRow(empty, rows), rows, 0, { component: "widget", kind: "chart" });
  expect(filled).toEqual({ theme: "dark", rows: [{ cols: [{ tile: "chart" }] }] });
  expect(removeRow({ rows: [cells(), cells("text")] }, "rows", 0)).toEqual({ rows: [cells("text")] });
});

// The cell is taken out before it is appended, so on its own row b goes from the middle to the
// end: a, c, b. At column 7 there is no cell, and the document comes back unchanged.
test.each([
  {
    when: "onto another row",
    from: { row: 0, col: 0 },
    to: 1,
    rows: [
      ["b", "c"],
      ["x", "a"],
    ],
  },
  { when: "onto its own row", from: { row: 0, col: 1 }, to: 0, rows: [["a", "c", "b"], ["x"]] },
  { when: "that is gone by now", from: { row: 0, col: 7 }, to: 1, rows: [["a", "b", "c"], ["x"]] },
])("a cell that is moved $when comes last there", ({ from, to, rows }) => {
  // The first page is empty, so a change on the wrong page would show in the result.
  const document = { pages: [{ rows: [] }, { rows: [cells("a", "b", "c"), cells("x")] }] };
  const path = rowsPath(document, 1);
  expect(dropOnRow(document, path, to, { component: "canvas", ...from })).toEqual({
    pages: [{ rows: [] }, { rows: rows.map((tiles) => cells(...tiles)) }],
  });
});

test("after a deletion the cells behind it move up", () => {
  const document = { rows: [cells("a", "b", "c")] };
  expect(removeEntry(document, "rows[0].cols[1]")).toEqual({ rows: [cells("a", "c")] });
});

test("the rows become those of the first page, and stand alone again without another one", () => {
  const document = { theme: "dark", rows: [cells("a")] };
  const paged = addPage(document);
  expect(paged).toEqual({ theme: "dark", pages: [{ rows: [cells("a")] }, { rows: [] }] });
  // Of three pages two are left, so the list of pages stays.
  expect(removePage(addPage(paged), 1)).toEqual(paged);
  // The page that is left has nothing but rows, so the list goes and the rows return to the
  // document. A page with settings of its own would keep the list.
  expect(removePage(paged, 1)).toEqual(document);
  expect(removePage(addPage({}), 0)).toEqual({});
  // Here the document has rows beside its pages, and rowsPath passes them by. They return once the
  // last page is gone, but as long as a page with rows is left, the list stays, or that page's
  // rows would replace them.
  const older = { rows: [cells("unseen")], pages: [{ rows: [] }] };
  expect(removePage(older, 0)).toEqual({ rows: [cells("unseen")] });
  expect(removePage(addPage(older), 1)).toEqual(older);
});

test("a width is set for one kind of device only", () => {
  // The desktop has its own key, dSpan, so the general width and the one for tablets stay as they
  // were.
  const document = { rows: [{ cols: [{ tile: "text", display: { span: 4, tSpan: 6 } }] }] };
  expect(setSpan(document, "rows[0].cols[0]", "desktop", 3)).toEqual({
    rows: [{ cols: [{ tile: "text", display: { span: 4, tSpan: 6, dSpan: 3 } }] }],
  });
});

test("a new data source never takes the id of one that cells refer to", () => {
  const stored = { dataSources: [{ id: "ds-1000", query: "all" }] };
  // The first number leads to ds-1000, which is taken, so another one has to be drawn: 0.5 gives
  // ds-5500.
  const random = vi.spyOn(Math, "random").mockReturnValueOnce(0).mockReturnValueOnce(0.5);
  expect(addDataSource(stored)).toMatchObject({ dataSources: [{ id: "ds-1000" }, { id: "ds-5500" }] });
  random.mockRestore();
});

test("cells follow a data source that has a new name", () => {
  // The id stands in the list of sources, in a list of connections and in a single connection. All
  // three have to change together, while "other" stays.
  const page = (id: string) => ({
    dataSources: [{ id }, { id: "other" }],
    pages: [
      { rows: [{ cols: [{ tile: "chart", connect: [{ source: "other" }, { source: id }] }] }] },
      { rows: [{ cols: [{ tile: "text" }, { tile: "tasks", connect: { source: id } }] }] },
    ],
  });
  expect(withPart(page("ds-1"), "dataSources[0]", { id: "weeks" })).toEqual(page("weeks"));
});

test("the schema for a tracker follows the entry fields of all pages", () => {
  const field = (property: string, title?: string) => ({ tile: "field", title, form: { property } });
  const page = (...cols: object[]) => ({ rows: [{ cols }] });
  const weight = field("weight", "Weight");
  // Weight occurs on two pages: it keeps its first place among the properties but takes the later
  // title. The page without rows adds nothing.
  const pages = [page(weight, { tile: "text" }), {}, page(field("mood"), field("weight", "Weight today"))];
  // Compared as text, because toEqual would overlook the order of the properties. The rows beside
  // the pages are left out, as members don't see them.
  expect(JSON.stringify(trackerSkeleton({ pages, rows: [{ cols: [field("unseen")] }] }))).toBe(
    '{"properties":{"weight":{"title":"Weight today"},"mood":{}}}',
  );
  expect(trackerSkeleton({})).toEqual({ properties: {} });
});

test("a cell of any kind has its place on the canvas", () => {
  // Objects inherit a "constructor", but tileLook accepts own keys of cellForms only, so this name
  // counts as an unknown kind and gets the usual 38.
  const tiles = ["attachedFile", "marker", "constructor"];
  expect(tiles.map((tile) => tileLook({ tile }).height)).toEqual([40, 38, 38]);
});

test.each([
  [{ tile: "chart", title: "Sales" }, "Sales [Chart]"],
  [{ display: { kind: "radioList" } }, "Radiolist"],
  [{}, "-blank-"],
  [JSON.parse('{ "tile": 7, "title": {} }'), "7"],
])("%j is called %s", (cell, label) => expect(tileLabel(cell)).toBe(label));

test("a cell that is open in its dialog is changed wherever it stands by then", async () => {
  const cell = (title: string) => ({ tile: "text", title });
  const page = (...cols: object[]) => ({ rows: [{ cols }] });
  const onChange = vi.fn();
  const hook = renderHook(({ document }) => useEditedPart(document, onChange, "l1"), {
    initialProps: { document: page(cell("A"), cell("B"), cell("C")) },
  });
  const path = "rows[0].cols[1]";
  act(() => hook.result.current.select({ path, schema: "column" }));
  // A is gone by now, so B stands at index 0, and the path from before leads to C.
  hook.rerender({ document: page(cell("B"), cell("C")) });
  // The path is still right for make, which gets the page as it was on opening. The merge then
  // carries the new title over to where B stands now.
  await act(() => hook.result.current.store((before) => setPath(before, path, cell("B, new"))));
  expect(onChange.mock.lastCall![0]()).toEqual(page(cell("B, new"), cell("C")));
  expect(hook.result.current.part).toBeUndefined();
});
