import { describe, expect, test } from "vitest";
import { ListFilters } from "./ListFilters";
import { accepted, Refusal } from "./Refusal";
import { TransportModel } from "./TransportModel";

describe("accepted", () => {
  test.each([
    { save: { result: true } },
    { save: { id: "x" } },
    { save: { id: "x", result: null, error: "" } },
    { save: true },
    { save: "new-id" },
    { save: null },
    { save: 0 },
    { save: "" },
  ])("%j is a yes", async (data) => {
    expect(await accepted(Promise.resolve({ data }))).toEqual({ data });
  });

  test.each([
    { data: { save: { result: false, error: "No right" } }, reason: "No right" },
    { data: { run: { result: false, errorMsg: "Line 3" } }, reason: "Line 3" },
    { data: { save: { id: "x", result: null, error: "No right" } }, reason: "No right" },
    { data: { save: false } },
    { data: null },
  ])("$data is a refusal", async ({ data, reason }) => {
    const failure = await accepted(Promise.resolve({ data })).catch((refusal) => refusal);
    expect(failure).toBeInstanceOf(Refusal);
    expect(failure.reason).toBe(reason);
  });
});

describe("records", () => {
  class Note extends TransportModel {
    text?: string;
    get isLong() {
      return (this.text?.length ?? 0) > 3;
    }
  }

  test("become instances of the class that reads them", () => {
    expect(Note.fromTransport({ text: "hello" }).isLong).toBe(true);
    expect(Note.fromTransport([{ text: "one" }, { text: "other" }]).text).toBe("one");
    expect(Note.Apply([{ text: "a" }, { text: "b" }]).map(({ text }) => text)).toEqual(["a", "b"]);
    expect(Note.Head([])).toBeInstanceOf(Note);
    expect(Note.Head(undefined)).toBeInstanceOf(Note);
    expect(Note.attach({ text: "kept" }, undefined)).toEqual({ text: "kept" });
  });

  test("are filtered and sorted", () => {
    const list = [
      { id: "3" },
      { id: "1", name: "b", handle: "bee" },
      { id: "2", name: "B", handle: "big" },
      { id: "1", name: "a" },
    ];
    expect(ListFilters.uniqueAndSorted(list)).toEqual([list[2], list[1], list[0]]);
    expect(ListFilters.filterHandle(list, ["bee"])).toEqual([list[1]]);
    expect(ListFilters.filterSecurityList(list, [{ entityId: "2" }, { entityId: "3" }])).toEqual([
      list[0],
      list[2],
    ]);
  });
});
