import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeUsers } from "../../../people/users/fakeUsers";
import { everybody, useUserSearch } from "./useUserSearch";

test("reads on as far as somebody scrolls, but not behind what was just typed", async () => {
  const platform = fakePlatform({
    adminUsers: fakeUsers([{ id: "a" }, { id: "b" }], { hasNextPage: true }),
  });
  const { result } = renderHook(() => useUserSearch(everybody));
  const asked = () => platform.named("adminUsers").map(({ variables }) => variables.first);
  await waitFor(() => expect(result.current.found.data).toBeTruthy());
  act(() => result.current.showMore());
  await waitFor(() => expect(asked()).toEqual([50, 4]));
  act(() => result.current.type("ann"));
  act(() => result.current.showMore());
  await waitFor(() => expect(asked()).toEqual([50, 4, 50]));
});
