import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { EntityPage } from "./EntityPage";
import { listEntries } from "./listEntries";
import ModelList from "./ModelList";
import type { EntityList } from "./useEntityList";

test.each([
  ["Below “Recipes”", "recipes"],
  ["At the top level", undefined],
])("with a page of a tree selected, a new one can be placed %s", async (place, parent) => {
  const pages = [{ id: "recipes", name: "Recipes", parent: null }];
  const onCreate = vi.fn();
  renderWithTexts(
    <ModelList
      page={{ list: { tree: {} } } as EntityPage}
      list={{ data: pages } as unknown as EntityList}
      entries={listEntries(pages)}
      place={{ selected: "recipes" }}
      onMove={() => {}}
      onSelect={() => {}}
      onCreate={onCreate}
      isCreating={false}
      rows={{ current: null }}
    />,
  );
  fireEvent.click(screen.getByRole("button", { name: "Add an entry" }));
  fireEvent.click(await screen.findByRole("menuitem", { name: place }));
  expect(onCreate).toHaveBeenCalledWith(parent);
});
