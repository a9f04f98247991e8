import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { GroupService } from "./GroupService";
import { useChangingList } from "./useChangingList";

test("a new record stays in sight while the server doesn't list it yet, as it was named last", async () => {
  let listed = [{ id: "a", name: "Coaches" }];
  const { result } = renderHook(() => useChangingList(GroupService.Instance, async () => [...listed], []));
  const names = () => result.current.data?.map((group) => group.name);
  const readAgain = async () => {
    const before = result.current.data;
    act(result.current.retry);
    await waitFor(() => expect(result.current.data).not.toBe(before));
  };
  await waitFor(() => expect(names()).toEqual(["Coaches"]));
  act(() => result.current.show("b", { id: "b", name: "New group" }));
  await readAgain();
  expect(names()).toEqual(["Coaches", "New group"]);
  act(() => result.current.show("b", { name: "Night shift" }));
  await readAgain();
  expect(names()).toEqual(["Coaches", "Night shift"]);

  listed = [...listed, { id: "b", name: "Nights" }];
  await readAgain();
  expect(names()).toEqual(["Coaches", "Nights"]);
  // Somebody else deleted it.
  listed = listed.slice(0, 1);
  await readAgain();
  expect(names()).toEqual(["Coaches"]);
});
