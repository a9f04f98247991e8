import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchDisplayRules } from "./DispatchDisplayRules";

const now = new Date(2024, 2, 9, 12);

beforeEach(() => {
  vi.useFakeTimers({ now });
  AppContext.profile = { id: "me" } as never;
});
afterEach(() => {
  AppContext.role = "";
});

const local = (month: number, day: number, hour = 9) => new Date(2024, month - 1, day, hour).toISOString();

test.each([
  { what: "written this morning", when: "2024-03-09", created: local(3, 9), date: "3 hours ago" },
  { what: "yesterday evening for today", when: "2024-03-09", created: local(3, 8, 20), date: "16 hours ago" },
  { what: "for next week", when: "2024-03-16", created: local(3, 9), date: "Mar 16, 2024" },
  { what: "ten days ago", when: "2024-02-28", created: local(2, 28), date: "Wed February 28" },
  { what: "a hundred days ago", when: "2023-12-01", created: local(1, 1), date: "Dec 1, 2023" },
  {
    what: "by a clock ahead of ours",
    when: "2024-03-09",
    created: local(3, 9, 13),
    date: "a few seconds ago",
  },
])("a dispatch of $what shows $date", ({ when, created, date }) => {
  const dispatch = Object.assign(new Dispatch(), { when, createdAt: created, updatedAt: created });
  expect(DispatchDisplayRules.getDateDisplay(dispatch)).toBe(date);
});

const mine = { userId: "me", authorId: "me" };
const theirs = { userId: "you", authorId: "you" };

test.each([
  { dispatch: mine, options: undefined, role: "", offers: "profile" },
  { dispatch: mine, options: {}, role: "", offers: "profile edit destroy localInfo" },
  {
    dispatch: { ...theirs, authorId: "me" },
    options: {},
    role: "",
    offers: "profile follow edit destroy localInfo",
  },
  {
    dispatch: { ...mine, authorId: "you" },
    options: { edit: { user: true } },
    role: "",
    offers: "profile edit",
  },
  { dispatch: theirs, options: {}, role: "", offers: "profile follow" },
  { dispatch: { swimlaneId: "s", authorId: "you" }, options: undefined, role: "", offers: "" },
  {
    dispatch: { ...mine, linkedId: "l" },
    options: { edit: { author: false }, linkedDispatch: { action: "edit" as const } },
    role: "",
    offers: "profile linked-edit",
  },
  {
    dispatch: theirs,
    options: {},
    role: "admin",
    offers: "profile follow localInfo edit participants clone adminDestroy localView",
  },
  {
    dispatch: mine,
    options: {},
    role: "admin",
    offers: "profile edit destroy localInfo participants clone localView",
  },
])("$dispatch with $options offers a '$role': $offers", ({ dispatch, options, role, offers }) => {
  AppContext.role = role;
  const entries = DispatchDisplayRules.getDispatchActions(
    Object.assign(new Dispatch(), dispatch),
    false,
    options,
  );
  expect(entries.map(({ action }) => action).join(" ")).toBe(offers);
});
