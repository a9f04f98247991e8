/*
 * Pins the exact query text for combinations of field, status and typed text, one table row for
 * each.
 */
import { expect, test } from "vitest";
import { userListQuery } from "./userListQuery";

// Names are matched from their start and other fields anywhere, but an apostrophe changes that:
// O'Brien is searched as a last name that contains Brien. A lone apostrophe leaves nothing to
// search for, so the filter is dropped.
test.each([
  { field: "any", status: "active", text: "", query: "all users status=active" },
  { field: "last", status: "any", text: "sm", query: "all users status=any filter last starts 'sm'" },
  {
    field: "email",
    status: "retired",
    text: "sm",
    query: "all users status=retired filter email contains 'sm'",
  },
  {
    field: "any",
    status: "active",
    text: "李明",
    query:
      "all users status=active filter last is '李' and first starts '明' or any contains '李明' or any contains '明 李'",
  },
  {
    field: "last",
    status: "active",
    text: "O'Brien",
    query: "all users status=active filter last contains 'Brien'",
  },
  {
    field: "any",
    status: "active",
    text: "O’Leary ",
    query: "all users status=active filter any contains 'Leary'",
  },
  { field: "any", status: "active", text: "'", query: "all users status=active" },
] as const)("asks for $text in $field", ({ query, ...question }) => {
  expect(userListQuery(question)).toBe(query);
});
