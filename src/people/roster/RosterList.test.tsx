import { configure, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { VirtuosoMockContext } from "react-virtuoso";
import { afterEach, expect, test, vi } from "vitest";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "../users/fakeUsers";
import RosterList from "./RosterList";

const page = (names: string[], endCursor = "") =>
  fakeUsers(
    names.map((name) => ({ id: name, name, first: name, last: "Lee" })),
    { endCursor, hasNextPage: endCursor !== "" },
  );

configure({ asyncUtilTimeout: 5000 });
afterEach(() => vi.unstubAllGlobals());

test("the filter looks at everybody, also behind the first page and in the next list", async () => {
  fakePlatform({
    users: ({ variables: { query, after } }: FakeRequest) => {
      if (query === "coaches") return page(["Joanne", "Carl"]);
      return after ? page(["ANNA"]) : page(["Ann", "Bob"], "2");
    },
  });
  const user = userEvent.setup();
  const lists = [
    { title: "Everyone", query: "all users" },
    { title: "Coaches", query: "coaches" },
  ];
  renderWithTexts(
    <VirtuosoMockContext.Provider value={{ viewportHeight: 600, itemHeight: 60 }}>
      <RosterList query={lists} />
    </VirtuosoMockContext.Provider>,
  );
  const names = () => screen.queryAllByRole("button", { name: /Lee/ }).map(({ textContent }) => textContent);
  await waitFor(() => expect(names()).toEqual(["Lee, Ann", "Lee, Bob", "Lee, ANNA"]));
  await user.type(screen.getByRole("textbox", { name: "Search" }), "ann");
  expect(names()).toEqual(["Lee, Ann", "Lee, ANNA"]);

  await user.click(screen.getByRole("combobox", { name: "Group" }));
  await user.click(screen.getByRole("option", { name: "Coaches" }));
  await waitFor(() => expect(names()).toEqual(["Lee, Joanne"]));
});
