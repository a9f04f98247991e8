import { act, configure, fireEvent, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { type ComponentProps, useState } from "react";
import { MemoryRouter } from "react-router";
import { VirtuosoMockContext } from "react-virtuoso";
import { afterEach, expect, test, vi } from "vitest";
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
afterEach(() => {
  vi.useRealTimers();
  signedOut.send();
});

const roster = (props: ComponentProps<typeof RosterList>) => (
  <VirtuosoMockContext.Provider value={{ viewportHeight: 600, itemHeight: 60 }}>
    <MemoryRouter>
      <RosterList {...props} />
    </MemoryRouter>
  </VirtuosoMockContext.Provider>
);
const show = (query: string | NamedQuery[]) => renderWithTexts(roster({ query }));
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

test.each([
  { by: "mouse", pressure: 0.5 },
  { by: "keyboard and a press into the search", pressure: 0 },
])("after somebody's profile, the next name takes the place of theirs, by $by", async ({ pressure }) => {
  fakePlatform({ users: page(["Ann", "Bob"]) });
  const user = userEvent.setup();
  show("all users");
  const field = screen.getByRole<HTMLInputElement>("textbox", { name: "Search" });
  await user.type(field, "ann");
  const row = await screen.findByRole("button", { name: /Ann/ });
  fireEvent.pointerDown(row, { pointerType: "mouse", pressure });
  row.focus();
  fireEvent.click(row);
  await screen.findByRole("dialog");
  await user.keyboard("{Escape}");
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  if (!pressure) act(() => field.focus());
  await user.keyboard("bob");
  expect(field.value).toBe("bob");
});

/** As an admin's tab has them: each change that is done has the list read anew. */
function Members({ store }: { store: (members: string[]) => void }) {
  const [settled, setSettled] = useState(0);
  const [added, setAdded] = useState<string>();
  const settle = (members: string[]) => {
    store(members);
    setSettled(settled + 1);
  };
  return (
    <>
      <button
        type="button"
        onClick={() => {
          settle(["Bob", "Cleo"]);
          setAdded("Cleo");
        }}
      >
        Add Cleo
      </button>
      {roster({ query: "members", hash: settled, added, remove: async () => settle(["Bob"]) })}
    </>
  );
}

test.each([
  { seconds: 0, asked: 4 },
  { seconds: 4.5, asked: 7 },
])(
  "who is added appears, and who is removed stays away, where the server lists both after $seconds s",
  async ({ seconds, asked }) => {
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
    let listed = ["Ann", "Bob"];
    const platform = fakePlatform({
      users: async () => {
        await new Promise((resolve) => setTimeout(resolve, 10));
        return page(listed);
      },
    });
    const storeLate = (members: string[]) => {
      setTimeout(() => {
        listed = members;
      }, seconds * 1000);
    };
    renderWithTexts(<Members store={storeLate} />);
    const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
    await pass(100);
    expect(names()).toEqual(["Lee, Ann", "Lee, Bob"]);

    fireEvent.click(screen.getAllByRole("button", { name: "Remove" })[0]!);
    await pass(1000);
    fireEvent.click(screen.getByRole("button", { name: "Yes, remove" }));
    for (let second = 0; second < 8; second++) {
      await pass(1000);
      expect(names()).toEqual(["Lee, Bob"]);
    }
    fireEvent.click(screen.getByRole("button", { name: "Add Cleo" }));
    await pass(8000);
    expect(names()).toEqual(["Lee, Bob", "Lee, Cleo"]);
    // Some lists have thousands of people.
    expect(platform.named("users")).toHaveLength(asked);
  },
);
