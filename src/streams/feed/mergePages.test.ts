import { expect, test } from "vitest";
import { newEntries, renewHead } from "./mergePages";

const entries = (ids: string) => [...ids].map((id) => ({ id }));

// A page holds five entries; capitals are new.
test.each([
  { what: "nothing is new", page: "abcde", list: "abcdefghi" },
  { what: "some are new", page: "ABabc", list: "ABabcdefghi" },
  { what: "one is gone", page: "acdef", list: "acdefghi" },
  { what: "an old one has moved to the top", page: "habcd", list: "habcdefgi" },
  { what: "four are new and the last one joins the lists", page: "ABCDa", list: "ABCDabcdefghi" },
  { what: "four are new below an old one that has moved to the top", page: "dABCD", list: undefined },
  { what: "four are new below the first one, which was edited", page: "aABCD", list: undefined },
  { what: "four are new above an old one that has moved", page: "ABCDh", list: undefined },
  { what: "an old one has moved to the page's end", page: "abcdh", list: undefined },
  { what: "all are new", page: "ABCDE", list: undefined },
])("a list after its first page was read again: $what", ({ page, list }) => {
  expect(renewHead(entries("abcdefghi"), entries(page))).toEqual(list && entries(list));
});

test.each([
  { after: "ABabCcde", read: "d", above: 2, between: 1 },
  { after: "abcdCe", read: "c", above: 0, between: 0 },
  { after: "abcdCe", read: "z", above: 0, between: 1 },
])("of $after are new above somebody who reads $read: $above and $between", ({ after, read, ...count }) => {
  expect(newEntries(entries("abcde"), entries(after), read)).toEqual(count);
});
