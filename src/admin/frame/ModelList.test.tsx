/*
 * Checks where a new entry can be placed from the list, and how focus and Enter mark the text of
 * its search. Both tests draw the component through one helper, with a single record in a tree,
 * and override just the props they need. They then fire events and read either the arguments of a
 * callback or the marked part of the input.
 */
import { fireEvent, screen } from "@testing-library/react";
import type { ComponentProps } from "react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { EntityPage } from "./EntityPage";
import { listEntries } from "./listEntries";
import ModelList from "./ModelList";
import type { EntityList } from "./useEntityList";

const pages = [{ id: "recipes", name: "Recipes", parent: null }];

function showPages(props: Partial<ComponentProps<typeof ModelList>>) {
  renderWithTexts(
    <ModelList
      page={{ list: { tree: {} } } as EntityPage}
      list={{ data: pages } as unknown as EntityList}
      entries={listEntries(pages)}
      place={{}}
      onMove={() => {}}
      onSelect={() => {}}
      isCreating={false}
      rows={{ current: null }}
      {...props}
    />,
  );
}

test.each([
  ["Below “Recipes”", "recipes"],
  ["At the top level", undefined],
])("with a page of a tree selected, a new one can be placed %s", async (place, parent) => {
  // The button to add an entry is drawn only when `onCreate` is given, so the helper's defaults
  // leave it out.
  const onCreate = vi.fn();
  showPages({ place: { selected: "recipes" }, onCreate });
  fireEvent.click(screen.getByRole("button", { name: "Add an entry" }));
  fireEvent.click(await screen.findByRole("menuitem", { name: place }));
  expect(onCreate).toHaveBeenCalledWith(parent);
});

test("once a record was found and opened, the next search takes the place of the last one", () => {
  showPages({ place: { search: "rec" } });
  const search = screen.getByRole<HTMLInputElement>("textbox", { name: "Search" });
  const marked = () => search.value.slice(search.selectionStart!, search.selectionEnd!);
  fireEvent.focus(search);
  // The helper's `onMove` does nothing, so the filter handed in stays "rec" whatever is typed
  // here.
  fireEvent.change(search, { target: { value: "reci" } });
  fireEvent.focus(search);
  expect(marked()).toBe("");
  fireEvent.click(screen.getByRole("button", { name: "Recipes" }));
  fireEvent.focus(search);
  expect(marked()).toBe("rec");

  // A bare caret marks nothing, so the text marked next can only come from Enter.
  search.setSelectionRange(3, 3);
  fireEvent.keyDown(search, { key: "Enter" });
  expect(marked()).toBe("rec");
});
