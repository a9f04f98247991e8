import { expect, test } from "vitest";
import { findMentionSearch, idsFromMessage, insertMention, mentionOf } from "./mentions";

test.each([
  { typed: "Hello @an|", search: "@an" },
  { typed: "@|", search: "@" },
  { typed: "See @Ann Sm| tomorrow", search: "@Ann Sm" },
  { typed: "看一下@田|", search: "@田" },
  { typed: "write to ann@demo|", search: undefined },
  { typed: "See you @ anna|", search: undefined },
  { typed: "@ann\nand|", search: undefined },
  { typed: "nobody|", search: undefined },
])("$typed looks for $search", ({ typed, search }) => {
  const caret = typed.indexOf("|");
  expect(findMentionSearch(typed.replace("|", ""), caret)?.text).toBe(search);
});

test("a chosen name takes the place of what was typed, and the text around it stays", () => {
  const search = findMentionSearch("Dear @an, welcome", 8)!;
  expect(insertMention("Dear @an, welcome", search, "@AnnSmith")).toEqual({
    text: "Dear @AnnSmith , welcome",
    caret: 15,
  });
});

test("only those are told whose mention is still there", () => {
  const mentions = [
    mentionOf({ id: "a", first: "Ann", last: "Smith" }),
    mentionOf({ id: "s", last: "佐々木" }),
  ];
  expect(idsFromMessage("@佐々木 and @Ann", mentions)).toEqual(["s"]);
  expect(idsFromMessage("@AnnSmith @AnnSmith", mentions)).toEqual(["a"]);
});

test.each([
  { first: "Ann", last: "Smith", mention: "@AnnSmith" },
  { first: "حسن", last: "عبد الله", mention: "@حسن_عبد_الله" },
  { first: "Иван", last: "Петров", mention: "@ИванПетров" },
])("$first is mentioned as $mention", ({ mention, ...person }) => {
  expect(mentionOf(person).username).toBe(mention);
});
