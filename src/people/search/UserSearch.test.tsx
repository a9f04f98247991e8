import { Dialog } from "@mui/material";
import { act, configure, fireEvent, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { changesListed } from "../../core/server/adminChanges";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "../users/fakeUsers";
import { filters, groupFilter, searchQuery, startFilter } from "./searchFilters";
import UserSearch, { type UserSearchProps } from "./UserSearch";

vi.mock("../profile/UserProfileDialog", () => ({
  default: ({ close }: { close: () => void }) => (
    <Dialog open>
      <button type="button" onClick={close}>
        Close profile
      </button>
    </Dialog>
  ),
}));

configure({ asyncUtilTimeout: 5000 });
const start = { query: "direct as current", label: "contacts" };

test.each([
  { filter: filters.name, typed: "an" },
  { filter: filters.name, typed: "   " },
  { filter: filters.name, typed: "bo ", query: "all users filter name contains 'bo'" },
  { filter: filters.name, typed: "ann ", query: "all users filter name contains 'ann'" },
  { filter: filters.name, typed: "森", query: "all users filter name contains '森'" },
  {
    filter: filters.name,
    typed: "김민",
    query:
      "all users filter last is '김' and first starts '민' or name contains '김민' or name contains '민 김'",
  },
  {
    filter: filters.name,
    typed: "o'neil",
    query: "all users filter name contains 'neil'",
  },
  { filter: filters.phone, typed: "555010" },
  { filter: filters.phone, typed: "5550100", query: "all users filter phone is '5550100'" },
  { filter: filters.email, typed: "a@b." },
  { filter: filters.email, typed: "a@b.c", query: "all users filter email is 'a@b.c'" },
  { filter: filters.following, typed: "ann", query: "following as current" },
  { filter: filters.followers, typed: "anna", query: "followers as current filter name contains 'anna'" },
  { filter: groupFilter("g", "Coaches"), typed: "", query: "given group [g]" },
  { filter: groupFilter("g", "Coaches"), typed: "김", query: "given group [g] filter name contains '김'" },
  { filter: startFilter(start), typed: "", query: "direct as current" },
])("$filter.filterBy and '$typed' ask: $query", ({ filter, typed, query }) => {
  expect(searchQuery(filter, typed, start)).toBe(query);
});

test("the members of a chat stand before the search that finds others", () => {
  const members = { query: "given channel[c]", label: "Channel", isBeforeSearch: true };
  expect(searchQuery(filters.name, "", members)).toBe("given channel[c]");
  expect(searchQuery(filters.name, "ann", members)).toBe("all users filter name contains 'ann'");
});

const people = ["Ann Lee", "Bob Ray"].map((name, index) => {
  const [first, last] = name.split(" ");
  return { id: `user-${index}`, first, last };
});
const found = fakeUsers(people);

function open(props: UserSearchProps) {
  const search = (more?: UserSearchProps) => <UserSearch {...props} {...more} />;
  const view = renderWithTexts(search());
  return { user: userEvent.setup(), update: (more: UserSearchProps) => view.rerender(search(more)) };
}
const queries = (platform: ReturnType<typeof fakePlatform>) =>
  platform.named("users").map(({ variables }) => variables.query);

test("somebody who was just added is found also where the server lists them seconds later", async () => {
  let listed = people.slice(0, 1);
  const platform = fakePlatform({ links: { links: [] }, users: () => fakeUsers(listed) });
  const { user } = open({ variant: "profile" });
  await user.type(screen.getByRole("textbox"), "ann");
  await screen.findByText("Ann Lee");
  listed = people;
  act(() => changesListed.send(["groups"]));
  act(() => changesListed.send(["users"]));
  await screen.findByText("Bob Ray");
  expect(queries(platform)).toHaveLength(2);
});

test("who is looked for without a line is found as soon as it is back", async () => {
  const platform = fakePlatform({
    links: { links: [] },
    users: () => Promise.reject(new TypeError("Offline")),
  });
  const { user } = open({ variant: "profile" });
  await user.type(screen.getByRole("textbox"), "ann");
  await screen.findByRole("button", { name: "Try again" });
  platform.answers.users = found;
  act(() => void window.dispatchEvent(new Event("online")));
  await screen.findByText("Ann Lee");
});

test("the next name takes the place of the one that was found, also when it is typed right after the tick or a look at their profile", async () => {
  Platform.initialize(PlatformTarget.Web);
  fakePlatform({ links: { links: [] }, users: found });
  const { user } = open({});
  const field = screen.getByRole<HTMLInputElement>("textbox");
  await user.type(field, "ann");
  await user.click(await screen.findByRole("checkbox", { name: "Ann Lee" }));
  await user.tab({ shift: true });
  await user.tab({ shift: true });
  act(() => field.focus());
  await user.keyboard("bob");
  expect(field.value).toBe("bob");
  await user.click(await screen.findByRole("checkbox", { name: "Bob Ray" }));
  expect(document.activeElement).toBe(field);
  await user.keyboard("eve");
  expect(field.value).toBe("eve");
  const [face] = screen.getAllByRole("button", { name: /Open profile/ });
  fireEvent.pointerDown(face!, { pointerType: "mouse", pressure: 0.5 });
  act(() => face!.focus());
  fireEvent.click(face!);
  await user.click(await screen.findByRole("button", { name: "Close profile" }));
  await user.keyboard("joe");
  expect(field.value).toBe("joe");
});

test("what is typed while a request runs is searched after it", async () => {
  let answerFirst = (_: object) => {};
  const platform = fakePlatform({
    links: { links: [] },
    users: ({ variables }: FakeRequest) =>
      variables.query.includes("'ann'")
        ? new Promise<object>((resolve) => {
            answerFirst = resolve;
          })
        : fakeUsers(people.slice(1)),
  });
  const { user } = open({ variant: "profile" });
  const box = screen.getByRole("textbox");
  await user.type(box, "ann");
  await waitFor(() => expect(queries(platform)).toHaveLength(1));
  await user.type(box, "a");
  await new Promise((resolve) => setTimeout(resolve, 700));
  expect(queries(platform)).toHaveLength(1);
  await act(async () => answerFirst(found));
  expect(await screen.findByText("Bob Ray")).toBeTruthy();
  await waitFor(() => expect(screen.queryByText("Ann Lee")).toBeNull());
  expect(queries(platform).at(-1)).toContain("'anna'");
});

test("people found by one filter don't stay under another that has not searched yet", async () => {
  fakePlatform({ links: { links: [{ entity: "group", entityId: "g", name: "Coaches" }] }, users: found });
  const { user } = open({ variant: "profile" });
  await user.type(screen.getByRole("textbox"), "ann");
  await screen.findByText("Ann Lee");
  await user.click(await screen.findByRole("button", { name: "Name" }));
  await user.click(await screen.findByText("Email"));
  await screen.findByText("Type a little more to start the search.");
  expect(screen.queryByText("Ann Lee")).toBeNull();
});

test("a list says that a short text doesn't search it yet", async () => {
  fakePlatform({ links: { links: [] }, users: found });
  const { user } = open({ start });
  await user.type(screen.getByRole("textbox"), "bob");
  await screen.findByText("Type a little more to start the search.");
  expect(screen.getByText("Ann Lee")).toBeTruthy();
});

test("nobody is told to type more to search a list without people", async () => {
  fakePlatform({ links: { links: [] }, users: fakeUsers([]) });
  const { user } = open({ start });
  await screen.findByText("None found");
  await user.type(screen.getByRole("textbox"), "bob");
  await new Promise((resolve) => setTimeout(resolve, 700));
  expect(screen.queryByText("Type a little more to start the search.")).toBeNull();
});

test("Next, pressed right after typing, shows the new search from its start", async () => {
  const page = fakeUsers(people, { hasNextPage: true, endCursor: "2" });
  const platform = fakePlatform({ links: { links: [] }, users: page });
  const { user } = open({ variant: "profile" });
  await user.type(screen.getByRole("textbox"), "ann");
  const next = await screen.findByRole("button", { name: "Next" });
  await user.type(screen.getByRole("textbox"), "a");
  await user.click(next);
  await waitFor(() => expect(queries(platform)).toHaveLength(2));
  expect(platform.named("users").map(({ variables }) => variables.after)).toEqual([undefined, undefined]);
});

test("a search that failed doesn't show, nor page through, the people found before", async () => {
  let isDown = false;
  const firstPage = fakeUsers(people, { hasNextPage: true, endCursor: "2" });
  const platform = fakePlatform({
    links: { links: [] },
    users: () => (isDown ? new Response("", { status: 500 }) : firstPage),
  });
  const { user } = open({ variant: "profile" });
  await user.type(screen.getByRole("textbox"), "ann");
  const next = await screen.findByRole("button", { name: "Next" });
  isDown = true;
  await user.click(next);
  // A page that can't be had leaves the one before it.
  const retry = await screen.findByRole("button", { name: "Try again" });
  expect(screen.getByText("Ann Lee")).toBeTruthy();
  await user.click(retry);
  await waitFor(() =>
    expect(platform.named("users").map(({ variables }) => variables.after)).toEqual([undefined, "2", "2"]),
  );
  await user.type(screen.getByRole("textbox"), "a");
  await waitFor(() => expect(screen.queryByText("Ann Lee")).toBeNull());
  expect(screen.queryByRole("button", { name: "Next" })).toBeNull();
});

test("a save tells the changes, the next name can be typed, and the marks follow the server afterwards", async () => {
  Platform.initialize(PlatformTarget.Web);
  const platform = fakePlatform({
    links: { links: [] },
    users: ({ variables }: FakeRequest) =>
      variables.query === "members" ? fakeUsers(people.slice(0, 1)) : found,
  });
  const onSave = vi.fn();
  const { user, update } = open({ start, resolution: "members", hash: 1, onSave, autoFocus: true });
  const save = screen.getByRole<HTMLButtonElement>("button", { name: "Save" });
  const marks = () => screen.getAllByRole<HTMLInputElement>("checkbox").map(({ checked }) => checked);
  await screen.findByText("Bob Ray");
  await waitFor(() => expect(marks()).toEqual([true, false]));
  await user.click(screen.getByRole("checkbox", { name: "Bob Ray" }));
  expect(save.disabled).toBe(false);
  await user.click(screen.getByRole("checkbox", { name: "Bob Ray" }));
  expect(save.disabled).toBe(true);

  await user.click(screen.getByRole("checkbox", { name: "Ann Lee" }));
  await user.click(screen.getByRole("checkbox", { name: "Bob Ray" }));
  await user.click(save);
  expect(onSave).toHaveBeenCalledWith(["user-1"], ["user-0"]);
  expect(save.disabled).toBe(true);
  expect(document.activeElement).toBe(screen.getByRole("textbox"));

  update({ hash: 2 });
  await waitFor(() => expect(marks()).toEqual([true, false]));
  expect(queries(platform).filter((query) => query === "members")).toHaveLength(2);
});

test("whoever was just saved stays marked where the server lists them seconds later", async () => {
  fakePlatform({
    links: { links: [] },
    users: ({ variables }: FakeRequest) =>
      variables.query === "members" ? fakeUsers(people.slice(0, 1)) : found,
  });
  const { user, update } = open({ start, resolution: "members", hash: 1, onSave: async () => true });
  const bob = await screen.findByRole<HTMLInputElement>("checkbox", { name: "Bob Ray" });
  await waitFor(() => expect(bob.disabled).toBe(false));
  await user.click(bob);
  await user.click(screen.getByRole("button", { name: "Save" }));
  update({ hash: 2 });
  await waitFor(() => expect(bob.disabled).toBe(false));
  expect(bob.checked).toBe(true);
});

test("who is chosen is marked, however many are chosen", async () => {
  const members = people.map((person, index) =>
    fakeUsers([person], { hasNextPage: index === 0, endCursor: `${index + 1}` }),
  );
  fakePlatform({
    links: { links: [] },
    users: ({ variables: { query, after } }: FakeRequest) =>
      query === "members" ? members[Number(after ?? 0)]! : found,
  });
  open({ start, resolution: "members" });
  const bob = await screen.findByRole<HTMLInputElement>("checkbox", { name: "Bob Ray" });
  await waitFor(() => expect(bob.disabled).toBe(false));
  expect(bob.checked).toBe(true);
});

test("where nobody is chosen yet, people can be marked, also if the server leaves the list out", async () => {
  fakePlatform({
    links: { links: [] },
    users: ({ variables }: FakeRequest) => (variables.query === "members" ? { users: null } : found),
  });
  open({ start, resolution: "members" });
  const bob = await screen.findByRole<HTMLInputElement>("checkbox", { name: "Bob Ray" });
  await waitFor(() => expect(bob.disabled).toBe(false));
});

test("what could not be saved stays marked, and can be saved again", async () => {
  let members = people.slice(0, 1);
  fakePlatform({
    links: { links: [] },
    users: ({ variables }: FakeRequest) => (variables.query === "members" ? fakeUsers(members) : found),
  });
  const onSave = vi.fn().mockResolvedValue(false);
  const { user, update } = open({ start, resolution: "members", hash: 1, onSave });
  const save = screen.getByRole<HTMLButtonElement>("button", { name: "Save" });
  const [ann, bob] = await screen.findAllByRole<HTMLInputElement>("checkbox");
  await waitFor(() => expect(ann!.checked).toBe(true));
  await user.click(ann!);
  await user.click(bob!);
  await user.click(save);
  // The server took only one of the two.
  members = [];
  update({ hash: 2 });
  await waitFor(() => expect(save.disabled).toBe(false));
  await user.click(save);
  expect(onSave).toHaveBeenLastCalledWith(["user-1"], []);
});

test("nobody can be marked before it is known who is chosen, which is asked until it is answered", async () => {
  let isDown = true;
  fakePlatform({
    links: { links: [] },
    users: ({ variables }: FakeRequest) =>
      isDown && variables.query === "members" ? new Response("", { status: 500 }) : found,
  });
  open({ start, resolution: "members" });
  const box = await screen.findByRole<HTMLInputElement>("checkbox", { name: "Ann Lee" });
  await waitFor(() => expect(screen.queryByRole("progressbar")).toBeNull());
  expect(box.disabled).toBe(true);
  expect(screen.getByRole("button", { name: "Try again" })).toBeTruthy();
  isDown = false;
  window.dispatchEvent(new Event("online"));
  await waitFor(() => expect([box.disabled, box.checked]).toEqual([false, true]));
});

test("a picker without results is free again when reading the chosen ones fails after a save, and a mark set back counts", async () => {
  let isDown = false;
  fakePlatform({
    links: { links: [] },
    users: () => (isDown ? new Response("", { status: 500 }) : found),
  });
  const onSave = vi.fn();
  const { user, update } = open({ start, resolution: "members", hash: 1, onSave });
  const box = await screen.findByRole<HTMLInputElement>("checkbox", { name: "Ann Lee" });
  await waitFor(() => expect(box.checked).toBe(true));
  await user.click(box);
  await user.click(screen.getByRole("button", { name: "Save" }));
  expect(box.disabled).toBe(true);
  isDown = true;
  update({ hash: 2 });
  await waitFor(() => expect(box.disabled).toBe(false));
  expect(box.checked).toBe(false);
  await user.click(box);
  await user.click(screen.getByRole("button", { name: "Save" }));
  expect(onSave).toHaveBeenLastCalledWith(["user-0"], []);
});

test("whoever saved goes back without a question, also while nobody can read what the server has", async () => {
  let isDown = false;
  fakePlatform({
    links: { links: [] },
    users: () => (isDown ? new Response("", { status: 500 }) : found),
  });
  const onBack = vi.fn();
  const { user, update } = open({ start, resolution: "members", hash: 1, onSave: vi.fn(), onBack });
  const box = await screen.findByRole<HTMLInputElement>("checkbox", { name: "Ann Lee" });
  await waitFor(() => expect(box.checked).toBe(true));
  await user.click(box);
  await user.click(screen.getByRole("button", { name: "Save" }));
  isDown = true;
  update({ hash: 2 });
  const back = screen.getByRole<HTMLButtonElement>("button", { name: "Back" });
  await waitFor(() => expect(back.disabled).toBe(false));
  await user.click(back);
  expect(onBack).toHaveBeenCalledOnce();
});
