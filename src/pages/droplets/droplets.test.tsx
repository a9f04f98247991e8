import { fireEvent, render, renderHook, waitFor } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { ChangingList } from "../../core/entities/useChangingList";
import { AppContext } from "../../core/server/AppContext";
import { SessionOwner } from "../../core/server/SessionOwner";
import { type DropletEntry, DropletService } from "./DropletService";
import { matchingRows, sortedRows } from "./dropletRows";
import { useLoneShift } from "./useLoneShift";
import { useTypedRows } from "./useTypedRows";

const row = (id: string, name: string, rule: string | null = null) => ({ id, name, rule }) as DropletEntry;

test("rows are found in every column, and sorted as people count", () => {
  const rows = [row("a", "Day 10"), row("b", "Day 9", "Monday"), row("c", "Évening")];
  const ids = (found: readonly DropletEntry[]) => found.map(({ id }) => id).join("");
  expect(ids(matchingRows(rows, " mon"))).toBe("b");
  expect(ids(sortedRows(rows, { by: "name", isDescending: false }, "en"))).toBe("bac");
  expect(ids(sortedRows(rows, { by: "name", isDescending: true }, "en"))).toBe("cab");
});

const ShiftInput = ({ act }: { act: () => void }) => <input {...useLoneShift(act)} />;

test("Shift counts when it is pressed alone, not for a capital letter", () => {
  const act = vi.fn();
  const input = render(<ShiftInput act={act} />).getByRole("textbox");
  const press = (...keys: string[]) => {
    for (const key of keys) fireEvent.keyDown(input, { key });
    for (const key of keys.toReversed()) fireEvent.keyUp(input, { key });
  };
  press("Shift", "A");
  expect(act).not.toHaveBeenCalled();
  press("Shift");
  expect(act).toHaveBeenCalledOnce();
});

/** A droplet's rows on a server that can lose an answer after it has acted. */
function typing(stored: DropletEntry[]) {
  const service = DropletService.Instance;
  vi.spyOn(service, "listDroplet").mockImplementation(async () => stored);
  const add = vi.spyOn(service, "saveDropletEntry");
  const list = { data: stored, show: vi.fn(), retry: vi.fn() } as unknown as ChangingList<DropletEntry>;
  const { result } = renderHook(() => useTypedRows("d1", "Words", list));
  return { add, typing: () => result.current };
}

beforeEach(() => {
  SessionOwner.Instance.forget();
  SessionOwner.Instance.enter("ann@example.com", "token", "t1");
  AppContext.profile = { id: "ann" };
  AppContext.orgId = "o1";
});

test("a row that can't be stored keeps its text, and is stored once when only the answer was lost", async () => {
  const neighbour = row("r0", "Hello");
  const stored = [neighbour];
  const { add, typing: now } = typing(stored);
  vi.spyOn(DropletService.Instance, "updateDropletEntry").mockImplementation(async (entry) => {
    stored[stored.findIndex(({ id }) => id === entry.id)] = entry;
  });
  add.mockImplementation(async (_droplet, { name }) => {
    stored.push(row("r1", name!));
    throw new Error("The line broke");
  });
  now().openNew();
  await waitFor(() => expect(now().typed).toHaveLength(1));
  now().type(now().typed[0]!, "name", "Hello");
  await waitFor(() => expect(now().typed[0]?.text.name).toBe("Hello"));
  await now().save(now().typed[0]!);
  await waitFor(() => expect(now()).toMatchObject({ failure: expect.anything(), sending: [] }));
  expect(now().typed[0]?.text.name).toBe("Hello");

  now().type(now().typed[0]!, "name", "Hello you");
  await waitFor(() => expect(now().typed[0]?.text.name).toBe("Hello you"));
  await now().save(now().typed[0]!);
  await waitFor(() => expect(now().typed).toEqual([]));
  expect(stored).toMatchObject([neighbour, { name: "Hello you" }]);
});

test("a row that somebody else changed meanwhile has the changes of both", async () => {
  let stored = { ...row("r1", "Hello", "Monday"), notes: "old" };
  const { typing: now } = typing([stored]);
  const service = DropletService.Instance;
  vi.spyOn(service, "listDroplet").mockImplementation(async () => [stored]);
  vi.spyOn(service, "updateDropletEntry").mockImplementation(async (entry) => {
    stored = entry as typeof stored;
  });
  now().open(stored);
  await waitFor(() => expect(now().typed).toHaveLength(1));
  stored = { ...stored, rule: "Sunday", notes: "new" };
  now().type(now().typed[0]!, "name", "Good morning");
  await waitFor(() => expect(now().typed[0]?.text.name).toBe("Good morning"));
  await now().save(now().typed[0]!);
  await waitFor(() => expect(now().typed).toEqual([]));
  expect(stored).toMatchObject({ name: "Good morning", rule: "Sunday", notes: "new" });
});
