/*
 * Runs the search hook against a faked server. One test covers how far it reads on and where it
 * starts after typing, the other that an open list follows a membership change made outside of the
 * hook.
 */
import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeUsers } from "../../../people/users/fakeUsers";
import { orgMembers } from "../adding/orgMembers";
import { everybody, useUserSearch } from "./useUserSearch";

test("reads on as far as somebody scrolls, however few a page has, but not behind what was just typed", async () => {
  const people = ["a", "b", "c", "d", "e"].map((id) => ({ id }));
  const platform = fakePlatform({
    // The cursor is the index of the next person, and a page has at most two. Asking for four
    // therefore takes two requests: one from 0 to 2, one from 2 to 4.
    adminUsers({ variables: { first, after } }) {
      const start = Number(after ?? 0);
      const end = start + Math.min(first, 2);
      return fakeUsers(people.slice(start, end), { hasNextPage: end < 5, endCursor: `${end}` });
    },
  });
  const { result } = renderHook(() => useUserSearch({ ...everybody, first: 2 }));
  const shown = () => result.current.found.data?.users.length;
  await waitFor(() => expect(shown()).toBe(2));
  act(() => result.current.showMore());
  await waitFor(() => expect(shown()).toBe(4));
  const asked = platform.named("adminUsers").length;
  act(() => result.current.type("ann"));
  // The shown people still answer the old question, so this asks for nothing. The next request
  // comes from the typing pause and starts again with 50 rows.
  act(() => result.current.showMore());
  await waitFor(() => expect(platform.named("adminUsers").length).toBeGreaterThan(asked));
  expect(platform.named("adminUsers")[asked]!.variables).toMatchObject({
    query: "all users status=active filter any contains 'ann'",
    first: 50,
  });
});

test("an open list has whoever is found outside of the org and added", async () => {
  const people = [{ id: "ann" }];
  fakePlatform({
    adminUsers: () => fakeUsers(people),
    adminUser: fakeUsers([]),
    // Pushes into the array that adminUsers answers from, so bo appears only once the list is read
    // again.
    addOrgMember() {
      people.push({ id: "bo" });
      return { addOrgMember: { result: true } };
    },
  });
  const { result } = renderHook(() => useUserSearch(everybody));
  const shown = () => result.current.found.data?.users.map(({ id }) => id);
  await waitFor(() => expect(shown()).toEqual(["ann"]));
  await act(() => orgMembers.change({ ids: ["bo"], from: false, to: true }));
  await waitFor(() => expect(shown()).toEqual(["ann", "bo"]), { timeout: 5000 });
});
