import { act, renderHook, waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { adminChanges } from "../server/adminChanges";
import { GroupService } from "./GroupService";
import { useChangingList } from "./useChangingList";

type Group = { id: string; name?: string };

async function openList(list: () => readonly Group[]) {
  const { result } = renderHook(() => useChangingList(GroupService.Instance, async () => [...list()], []));
  const now = () => result.current;
  await waitFor(() => expect(now().data).toBeTruthy());
  const readAgain = async () => {
    const before = now().data;
    act(now().retry);
    await waitFor(() => expect(now().data).not.toBe(before));
  };
  return { now, readAgain };
}

test("a new record stays in sight while the server doesn't list it yet, as it was named last", async () => {
  let listed = [{ id: "a", name: "Coaches" }];
  const { now, readAgain } = await openList(() => listed);
  const names = () => now().data?.map((group) => group.name);
  expect(names()).toEqual(["Coaches"]);
  act(() => now().show("b", { id: "b", name: "New group" }));
  await readAgain();
  expect(names()).toEqual(["Coaches", "New group"]);
  act(() => now().show("b", { name: "Night shift" }));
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

test("a corrected record stays as it was saved until the server lists another version", async () => {
  let listed = [{ id: "a", name: "Coaches" }];
  const { now, readAgain } = await openList(() => listed);
  const names = () => now().data?.map((group) => group.name);
  const { show } = now();
  for (const name of ["Trainers", "Mentors"]) {
    act(() => show("a", { id: "a", name }));
    expect(names()).toEqual([name]);
    await readAgain();
    expect(names()).toEqual([name]);
  }
  // Somebody else has named it, too.
  listed = [{ id: "a", name: "Guides" }];
  await readAgain();
  expect(names()).toEqual(["Guides"]);

  act(() => now().show("a", { id: "a", name: "Mentors" }));
  listed = [];
  await readAgain();
  expect(names()).toEqual([]);
});

test("a removed record doesn't come back while the server still lists it", async () => {
  const { now, readAgain } = await openList(() => [{ id: "a" }, { id: "b" }]);
  act(() => now().show("b", "gone"));
  await readAgain();
  expect(now().data).toEqual([{ id: "a" }]);
});

test("what was removed stays away, and what is new stays, also after an answer that takes its time", async () => {
  vi.useFakeTimers();
  let wait = 0;
  const ask = async (): Promise<Group[]> => {
    await new Promise((resolve) => setTimeout(resolve, wait));
    return [{ id: "a" }, { id: "b" }];
  };
  const { result } = renderHook(() => useChangingList(GroupService.Instance, ask, []));
  await act(() => vi.advanceTimersByTimeAsync(0));
  act(() => result.current.show("b", "gone"));
  act(() => result.current.show("c", { name: "New group" }));
  wait = 6000;
  act(result.current.retry);
  await act(() => vi.advanceTimersByTimeAsync(7000));
  expect(result.current).toMatchObject({ loading: false, data: [{ id: "a" }, { name: "New group" }] });
  vi.useRealTimers();
});

test("a new name comes also to a list that was opened before the server listed it", async () => {
  vi.useFakeTimers();
  let name = "Staff";
  setTimeout(() => {
    name = "Office";
  }, 4000);
  adminChanges.tell({ change: "UPDATE", org: "o1", path: "groups", fields: ["groups"] });
  const ask = async () => [{ id: "a", name }];
  const { result } = renderHook(() => useChangingList(GroupService.Instance, ask, []));
  await act(() => vi.advanceTimersByTimeAsync(6000));
  expect(result.current.data).toEqual([{ id: "a", name: "Office" }]);
  vi.useRealTimers();
});

test("a list that takes its time isn't asked for anew while it is on its way", async () => {
  vi.useFakeTimers();
  adminChanges.tell({ change: "UPDATE", org: "o1", path: "groups", fields: ["groups"] });
  await vi.advanceTimersByTimeAsync(4000);
  const ask = vi.fn(async () => {
    await new Promise((resolve) => setTimeout(resolve, 2000));
    return [{ id: "a" }];
  });
  const { result } = renderHook(() => useChangingList(GroupService.Instance, ask, []));
  await act(() => vi.advanceTimersByTimeAsync(1500));
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(result.current.data).toEqual([{ id: "a" }]);
  expect(ask).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});
