import { describe, expect, test } from "vitest";
import { accepted } from "./accepted";
import { ListFilters } from "./ListFilters";
import { TransportModel } from "./TransportModel";

describe("accepted", () => {
  test.each([
    { answer: { save: { result: true } }, yes: true },
    { answer: { save: { result: false, error: "no right" } }, yes: false },
    { answer: { save: { result: null } }, yes: false },
    { answer: { save: { id: "x" } }, yes: true },
    { answer: { save: true }, yes: true },
    { answer: { save: "new-id" }, yes: true },
    { answer: { save: null }, yes: false },
    { answer: null, yes: false },
  ])("$answer: $yes", ({ answer, yes }) => {
    expect(accepted({ data: answer })).toBe(yes);
  });

  test("a failure handed on in place of a reply is no yes", () => {
    expect(accepted(new Error("offline") as never)).toBe(false);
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
