/*
 * Checks what the list of chats keeps when somebody leaves it and returns: the search field, the
 * focused line and the drawer of handled channels. The tests put lines straight into
 * channelRecords, which the list reads. Unmounting and rendering again stands for going into a
 * chat and back, and the key of the router's entry tells a return from a new visit.
 */
import { act, cleanup, fireEvent, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "../../people/users/fakeUsers";
import { followBackKey } from "../../ui/dialogs/backKey";
import ChannelList from "./ChannelList";
import { channelRecords } from "./channelRecords";

/**
 * The entry key plays the part of a place in the history: rendering twice with the same key is
 * coming back to the same page, another key is a fresh visit.
 */
const list = (channelId?: string, entry = "first") => (
  <MemoryRouter initialEntries={[{ key: entry }]}>
    <ChannelList channel={channelId ? ({ channelId, kind: "direct" } as never) : undefined} />
  </MemoryRouter>
);

test("back at the list that lay under a chat, the next name takes the place of the last one", async () => {
  fakeSession();
  channelRecords.learn(channelRecords.now, [
    { channelId: "ann", kind: "group", name: "Ann", isListed: true },
  ]);
  const user = userEvent.setup();
  const { rerender } = renderWithTexts(list());
  const field = screen.getByRole<HTMLInputElement>("textbox", { name: "Search" });
  await user.type(field, "ann");
  fireEvent.click(screen.getByRole("link", { name: /Ann/ }));
  act(() => field.blur());
  // The same list is given an open channel and then none, without being unmounted, so the field
  // still exists with its earlier text when it gets the focus again.
  rerender(list("ann"));
  rerender(list());
  act(() => field.focus());
  await user.keyboard("bob");
  // If the earlier text merely stayed in the field, typing would give "annbob".
  expect(field.value).toBe("bob");
});

test("who opened a chat by keyboard or with a screen reader is at its line again when they go back", async () => {
  fakeSession();
  const chats = ["ann", "bob"].map((id) => ({ channelId: id, kind: "group", name: id, isListed: true }));
  channelRecords.learn(channelRecords.now, chats as never);
  const bob = () => screen.getByRole("link", { name: /bob/ });
  // The detail of a click counts the presses of a pointer; a click made by keyboard or by a screen
  // reader carries 0. Only the latter should bring the focus back, and only on a return to the
  // same entry.
  const byFinger = 1;
  for (const { detail, next, isThere } of [
    { detail: byFinger, next: "first", isThere: false },
    { detail: 0, next: "first", isThere: true },
    { detail: 0, next: "much later", isThere: false },
  ]) {
    renderWithTexts(list());
    fireEvent.click(bob(), { detail });
    cleanup();
    renderWithTexts(list(undefined, next));
    expect(document.activeElement === bob()).toBe(isThere);
    cleanup();
  }
  renderWithTexts(list());
  fireEvent.click(screen.getByRole("link", { name: /ann/ }));
  cleanup();
  // The chat that was opened is missing when the list returns, so its neighbour gets the focus at
  // first. Once it is listed again, the focus has to move on to it.
  channelRecords.change(["ann"], { isListed: false });
  renderWithTexts(list());
  expect(document.activeElement).toBe(bob());
  act(() => channelRecords.change(["ann"], { isListed: true }));
  await vi.waitFor(() => expect(document.activeElement).toBe(screen.getByRole("link", { name: /ann/ })));
});

test("the back key leads from the chats that a coach handles for others to their own", async () => {
  fakeSession();
  followBackKey();
  const channel = { channelId: "help", kind: "managed", ownerId: "mia", name: "Help", isListed: true };
  channelRecords.learn(channelRecords.now, [channel as never]);
  renderWithTexts(list());
  fireEvent.click(screen.getByRole("button", { name: /^Managed channels/ }));
  // The inbox line belongs to the person's own chats, so its absence shows that the drawer is
  // open, and finding it at the end shows that the back key has closed the drawer.
  expect(screen.queryByRole("link", { name: /inbox/ })).toBeNull();
  fireEvent.click(screen.getByRole("link", { name: /Help/ }));
  cleanup();
  // The drawer is open at once in this new list, because switching it had stored the choice.
  renderWithTexts(list());
  expect(document.activeElement).toBe(screen.getByRole("link", { name: /Help/ }));
  act(() => void document.dispatchEvent(new Event("backbutton")));
  screen.getByRole("link", { name: /inbox/ });
});

test.each([
  ["민지 김", "김민"],
  ["أحمد", "احمد"],
])("a coach finds the chat that %s opened by %s, as they write it", async (_name, typed) => {
  fakeSession();
  // The server's search answers with nothing, so the link found below has to come from the
  // records.
  fakePlatform({
    searchManagedChannels: { searchManagedChannels: [] },
    users: fakeUsers([{ id: "minji" }]),
  });
  const channel = { channelId: "help", kind: "managed", ownerId: "minji", name: "Help", isListed: true };
  channelRecords.learn(channelRecords.now, [channel as never]);
  renderWithTexts(list());
  fireEvent.click(screen.getByRole("button", { name: /^Managed channels/ }));
  fireEvent.change(screen.getByRole("textbox", { name: "Search" }), { target: { value: typed } });
  await screen.findByRole("link", { name: /Help/ });
  fireEvent.click(screen.getByRole("button", { name: "Close" }));
});
