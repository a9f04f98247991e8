import { configure, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { VirtuosoMockContext } from "react-virtuoso";
import { afterEach, expect, test } from "vitest";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { signedOut } from "../../core/server/sessionEvents";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "../users/fakeUsers";
import RosterList, { type NamedQuery } from "./RosterList";

const page = (names: string[], endCursor = "") =>
  fakeUsers(
    names.map((name) => ({ id: name, name, first: name, last: "Lee" })),
    { endCursor, hasNextPage: endCursor !== "" },
  );

configure({ asyncUtilTimeout: 5000 });
afterEach(() => signedOut.send());

const show = (query: string | NamedQuery[]) =>
  renderWithTexts(
    <VirtuosoMockContext.Provider value={{ viewportHeight: 600, itemHeight: 60 }}>
      <RosterList query={query} />
    </VirtuosoMockContext.Provider>,
  );
const names = () => screen.queryAllByRole("button", { name: /Lee/ }).map(({ textContent }) => textContent);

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
  show(lists);
  await waitFor(() => expect(names()).toEqual(["Lee, Ann", "Lee, Bob", "Lee, ANNA"]));
  await user.type(screen.getByRole("textbox", { name: "Search" }), "ann");
  expect(names()).toEqual(["Lee, Ann", "Lee, ANNA"]);
  await user.type(screen.getByRole("textbox", { name: "Search" }), " lee");
  expect(names()).toEqual(["Lee, Ann"]);
  await user.type(screen.getByRole("textbox", { name: "Search" }), "{Backspace>4/}");

  await user.click(screen.getByRole("combobox", { name: "Group" }));
  await user.click(screen.getByRole("option", { name: "Coaches" }));
  await waitFor(() => expect(names()).toEqual(["Lee, Joanne"]));
});

test("a page that can't be had is no reason to say that somebody doesn't exist, and is not asked for twice", async () => {
  let isBroken = true;
  const platform = fakePlatform({
    users: ({ variables: { after } }: FakeRequest) => {
      if (!after) return page(["Ann", "Bob"], "2");
      return isBroken ? new Response("", { status: 500 }) : page(["Zoe"]);
    },
  });
  const user = userEvent.setup();
  const view = show("all users");
  await screen.findByRole("alert");
  await user.type(screen.getByRole("textbox", { name: "Search" }), "zoe");
  expect(screen.queryByText("None found")).toBeNull();
  isBroken = false;
  await user.click(screen.getByRole("button", { name: "Try again" }));
  await waitFor(() => expect(names()).toEqual(["Lee, Zoe"]));
  expect(platform.named("users").map(({ variables }) => variables.after)).toEqual([undefined, "2", "2"]);

  view.unmount();
  show("all users");
  expect(names()).toEqual(["Lee, Ann", "Lee, Bob", "Lee, Zoe"]);
  expect(platform.named("users")).toHaveLength(3);
});
