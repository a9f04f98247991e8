/*
 * Checks against a faked server that turning the page during the typing pause doesn't send the old
 * search's cursor.
 */
import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeUsers } from "../../../people/users/fakeUsers";
import { everybody, useUserPages } from "./useUserPages";

test("the page behind what was just typed is the first one of the new search", async () => {
  const platform = fakePlatform({
    adminUsers: fakeUsers([{ id: "a" }], { hasNextPage: true, endCursor: "2" }),
  });
  const { result } = renderHook(() => useUserPages(everybody));
  await waitFor(() => expect(result.current.page.data).toBeTruthy());
  act(() => result.current.showNext());
  await waitFor(() => expect(platform.named("adminUsers")).toHaveLength(2));
  // Typing changes the wanted question at once but asks only after the pause, so the shown page
  // and its cursor 2 still belong to the old search.
  act(() => result.current.type("ann"));
  // The two questions differ, so this asks for the typed text without a cursor.
  act(() => result.current.showNext());
  await waitFor(() => expect(platform.named("adminUsers")).toHaveLength(3));
  expect(platform.named("adminUsers").map(({ variables }) => variables.after)).toEqual([
    undefined,
    "2",
    undefined,
  ]);
});
