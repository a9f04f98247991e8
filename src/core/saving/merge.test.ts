import { expect, test } from "vitest";
import { type ContestedPart, merge } from "./merge";

const row = (title: string, more: object = {}) => ({ title, icon: "sun", path: `/${title}`, ...more });
const [a, b, c] = [row("A"), row("B"), row("C")];
const renamed = (entry: object, title: string) => ({ ...entry, title });
const c2 = renamed(c, "C2");
/** Days of a program, each with the id of its content. */
const week = [a, b, c].map((day) => ({ ...day, id: 1 }));
const [a1, b1, c1] = week as [object, object, object];

type Case = {
  when: string;
  from?: unknown;
  mine: unknown;
  theirs: unknown;
  /** What becomes of it; with a question, where "mine" is the answer. */
  both: unknown;
  asked?: string;
  /** What becomes of it where "theirs" is the answer. */
  orTheirs?: unknown;
};

const lists: readonly Case[] = [
  {
    when: "each adds a row at the end",
    mine: [a, b, c, row("M")],
    theirs: [a, b, c, row("T")],
    both: [a, b, c, row("T"), row("M")],
  },
  {
    when: "each adds a row at the beginning",
    mine: [row("M"), a, b, c],
    theirs: [row("T"), a, b, c],
    both: [row("T"), row("M"), a, b, c],
  },
  {
    when: "the two new rows are nearly alike",
    mine: [a, b, c, row("X", { size: 1 })],
    theirs: [a, b, c, row("X")],
    both: [a, b, c, row("X"), row("X", { size: 1 })],
  },
  {
    when: "both have the same new row, as after a lost answer",
    mine: [a, b, row("X"), c2],
    theirs: [row("T"), a, b, row("X"), c],
    both: [row("T"), a, b, row("X"), c2],
  },
  { when: "one removes a row, the other renames the next", mine: [a, c], theirs: [a, b, c2], both: [a, c2] },
  {
    when: "one renames a row, the other removes that before",
    mine: [a, b, c2],
    theirs: [b, c],
    both: [b, c2],
  },
  { when: "one moves a row, the other changes it", mine: [c, a, b], theirs: [a, b, c2], both: [c2, a, b] },
  { when: "one changes a row, the other moves it", mine: [a, b, c2], theirs: [c, a, b], both: [c2, a, b] },
  { when: "each moves a row", mine: [b, a, c], theirs: [c, a, b], both: [b, c, a] },
  {
    when: "each changes another field of a row",
    mine: [renamed(a, "A2"), b, c],
    theirs: [{ ...a, icon: "moon" }, b, c],
    both: [{ ...a, title: "A2", icon: "moon" }, b, c],
  },
  {
    when: "one removes a row, the other renames it",
    mine: [a, b],
    theirs: [a, b, c2],
    both: [a, b],
    asked: "C",
    orTheirs: [a, b, c2],
  },
  {
    when: "both rename a row",
    mine: [a, b, renamed(c, "C3"), row("M")],
    theirs: [b, c2],
    both: [b, renamed(c, "C3"), row("M")],
    asked: "C › title",
    orTheirs: [b, c2, row("M")],
  },
  {
    when: "one of two equal rows goes",
    from: [a, a, b],
    mine: [a, b],
    theirs: [a, a, b, c],
    both: [a, b, c],
  },
  {
    when: "rows are known by their ids",
    from: [{ id: 1, query: "x" }, { id: 2 }],
    mine: [{ id: 2 }, { id: 1, query: "y", limit: 3, sort: "up" }],
    theirs: [{ id: 1, query: "x", name: "All" }],
    both: [{ id: 1, query: "y", limit: 3, sort: "up", name: "All" }],
  },
  {
    when: "one removes a day, the other changes one of the next week, which is the same, and adds one",
    from: [...week, ...week],
    mine: [...week, a1, b1, renamed(c1, "C2"), row("M", { id: 1 })],
    theirs: [a1, c1, ...week],
    both: [a1, c1, a1, b1, renamed(c1, "C2"), row("M", { id: 1 })],
  },
  {
    when: "one moves a day to another week, the other changes one between",
    from: [...week, ...week, ...week],
    mine: [...week, a1, renamed(b1, "B2"), c1, ...week],
    theirs: [a1, c1, b1, c1, ...week, a1, b1],
    both: [a1, c1, b1, c1, a1, renamed(b1, "B2"), c1, a1, b1],
  },
  {
    when: "rows are single values",
    from: ["a", "b", "c"],
    mine: ["a", "b", "C"],
    theirs: ["A", "b", "c", "d"],
    both: ["A", "b", "C", "d"],
  },
  {
    when: "rows hold lists, as those of a page hold cells",
    from: [{ cols: [a, b] }, { cols: [c] }],
    mine: [{ cols: [a, b] }, { cols: [c, row("M")] }],
    theirs: [{ cols: [b] }, { cols: [c2] }],
    both: [{ cols: [b] }, { cols: [c2, row("M")] }],
  },
  {
    when: "each fills an empty row, and one names it",
    from: [
      { title: "", cols: [] },
      { title: "B", cols: [b] },
    ],
    mine: [
      { title: "", cols: [row("M"), row("N")] },
      { title: "B", cols: [b] },
    ],
    theirs: [
      { title: "A", cols: [row("T")] },
      { title: "B", cols: [b] },
    ],
    both: [
      { title: "A", cols: [row("T"), row("M"), row("N")] },
      { title: "B", cols: [b] },
    ],
  },
  {
    when: "one gives a day another date and name, the other takes one of its entries out",
    from: [{ day: 1, title: "A", cols: [a, b, c] }],
    mine: [{ day: 2, title: "M", cols: [a, b, c] }],
    theirs: [{ day: 1, title: "A", cols: [a, c] }],
    both: [{ day: 2, title: "M", cols: [a, c] }],
  },
  {
    when: "one removes a row, the other adds a list's worth to it",
    from: [{ title: "A", cols: [a] }],
    mine: [],
    theirs: [{ title: "A", cols: [a, b, c] }],
    both: [],
    asked: "A",
    orTheirs: [{ title: "A", cols: [a, b, c] }],
  },
  {
    when: "one moves a row to another list, the other renames it",
    from: [{ cols: [a, b] }, { cols: [c] }],
    mine: [{ cols: [b] }, { cols: [c, a] }],
    theirs: [{ cols: [renamed(a, "A2"), b] }, { cols: [c] }],
    both: [{ cols: [b] }, { cols: [c, renamed(a, "A2")] }],
  },
  {
    when: "one renames a row, the other moves it to another list",
    from: { first: [a, b], second: [c] },
    mine: { first: [a, renamed(b, "B2")], second: [c] },
    theirs: { first: [a], second: [b, c] },
    both: { first: [a], second: [renamed(b, "B2"), c] },
  },
  {
    when: "each moves a row to another list, and one renames it",
    from: [{ cols: [a, b] }, { cols: [c] }, { cols: [] }],
    mine: [{ cols: [b] }, { cols: [c, a] }, { cols: [] }],
    theirs: [{ cols: [b] }, { cols: [c] }, { cols: [renamed(a, "A2")] }],
    both: [{ cols: [b] }, { cols: [c, renamed(a, "A2")] }, { cols: [] }],
  },
  {
    when: "one removes a row, the other moves it to another list",
    from: [{ cols: [a, b] }, { cols: [c] }],
    mine: [{ cols: [b] }, { cols: [c] }],
    theirs: [{ cols: [b] }, { cols: [c, a] }],
    both: [{ cols: [b] }, { cols: [c] }],
  },
  {
    when: "one removes a row with its list, the other moves one of that list to another",
    from: [{ cols: [a] }, { cols: [b, c] }],
    mine: [{ cols: [b, c] }],
    theirs: [{ cols: [] }, { cols: [b, c, a] }],
    both: [{ cols: [b, c] }],
    asked: "A",
    orTheirs: [{ cols: [b, c, a] }],
  },
  {
    when: "each moves a row into the other's",
    from: { a: { title: "A", icon: "sun" }, b: { title: "B", icon: "moon" } },
    mine: { a: { title: "A", icon: "sun", b: { title: "B", icon: "moon" } } },
    theirs: { b: { title: "B", icon: "moon", a: { title: "A", icon: "sun" } } },
    both: { a: { title: "A", icon: "sun", b: { title: "B", icon: "moon" } } },
    asked: "a, b",
    orTheirs: { b: { title: "B", icon: "moon", a: { title: "A", icon: "sun" } } },
  },
];

const text = JSON.stringify;
const documents: readonly Case[] = [
  {
    when: "each changes another entry of a text, and one its order",
    from: text({ title: "Mood", fields: { mood: "stars", note: "text" } }),
    mine: text({ title: "Mood", fields: { mood: "range", note: "text" } }),
    theirs: text({ icon: "sun", title: "Mood", fields: { note: "text", mood: "stars", joy: "text" } }),
    both: text({ icon: "sun", title: "Mood", fields: { note: "text", mood: "range", joy: "text" } }),
  },
  {
    when: "a text within a text",
    from: text({ data: text({ km: 5 }) }),
    mine: text({ data: text({ km: 6 }) }),
    theirs: text({ data: text({ km: 5, min: 20 }) }),
    both: text({ data: text({ km: 6, min: 20 }) }),
  },
  {
    when: "one renames a key, the other changes its entry",
    from: { fields: { property1: a, note: b } },
    mine: { fields: { mood: a, note: b } },
    theirs: { fields: { property1: renamed(a, "Mood"), note: b } },
    both: { fields: { mood: renamed(a, "Mood"), note: b } },
  },
  { when: "a first document", from: null, mine: text([a]), theirs: text([b]), both: text([b, a]) },
  {
    when: "both add one key",
    from: {},
    mine: { start: { step: 1 } },
    theirs: { start: { step: 2 }, end: {} },
    both: { start: { step: 1 }, end: {} },
    asked: "start",
    orTheirs: { start: { step: 2 }, end: {} },
  },
  { when: "words", from: "Hi", mine: "Hello", theirs: "{half", both: "Hello", asked: "", orTheirs: "{half" },
];

test.each([...lists, ...documents])("two people's changes: $when", (each) => {
  const { from = [a, b, c], mine, theirs, both, asked, orTheirs = both } = each;
  for (const [side, result] of Object.entries({ mine: both, theirs: orTheirs })) {
    const questions: string[] = [];
    const answer = (part: ContestedPart) => {
      questions.push(part.path.join(" › "));
      return part[side as "mine" | "theirs"];
    };
    expect(merge({ from, mine, theirs }, answer)).toEqual(result);
    expect(questions).toEqual(asked?.split(", ") ?? []);
  }
});

const form = (...questions: [name: string, question: unknown][]) => text(Object.fromEntries(questions));
const mood = { kind: "stars", most: 5 };
const range = { ...mood, kind: "range" };

test.each([
  {
    when: "one moves a question, the other changes one",
    mine: form(["note", "text"], ["mood", mood], ["joy", "text"]),
    theirs: form(["mood", range], ["note", "text"], ["joy", "text"]),
    both: form(["note", "text"], ["mood", range], ["joy", "text"]),
  },
  {
    when: "one changes a question, the other moves one",
    mine: form(["mood", range], ["note", "text"], ["joy", "text"]),
    theirs: form(["note", "text"], ["mood", mood], ["joy", "text"]),
    both: form(["note", "text"], ["mood", range], ["joy", "text"]),
  },
  {
    when: "one moves a question, the other none",
    mine: form(["joy", "text"], ["mood", mood], ["note", "text"]),
    theirs: form(["mood", mood], ["note", "text"], ["joy", "text"]),
    both: form(["joy", "text"], ["mood", mood], ["note", "text"]),
  },
  {
    when: "one removes a question, the other writes it the other way round",
    mine: form(["note", "text"], ["joy", "text"]),
    theirs: form(["mood", { most: 5, kind: "stars" }], ["note", "text"], ["joy", "text"]),
    both: form(["note", "text"], ["joy", "text"]),
  },
])("the order of a form's questions: $when", ({ mine, theirs, both }) => {
  const from = form(["mood", mood], ["note", "text"], ["joy", "text"]);
  const settle = () => expect.unreachable("Nobody is asked about an order");
  expect(merge({ from, mine, theirs }, settle)).toBe(both);
});
