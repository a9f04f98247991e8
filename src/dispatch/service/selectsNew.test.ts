import { beforeEach, expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { Dispatch } from "../record/Dispatch";
import { selectsNew } from "./selectsNew";

beforeEach(() => {
  AppContext.profile = { id: "ann" };
});

test("who has an entry in the answer is one of those whom the query means", () => {
  const [ofAnn, ofBob] = ["ann", "bob"].map((userId) => Dispatch.fromTransport<Dispatch>({ userId }));
  const question = { query: "given groups [members] from today", dispatches: [ofAnn!] };
  expect(selectsNew(question, ofAnn!)).toBe(true);
  expect(selectsNew(question, ofBob!)).toBe(false);
});

test.each<[query: string, isSelected: boolean]>([
  ["current user", true],
  ["given user [ann], all trackers, all security from 2024-03-06 to -27 days", true],
  ["given users [bob, ann] given trackers [sleep,t1] from today as day desc limit 100", true],
  ["all users, given trackers [mood] from -7 to +7 days", true],
  ["all users from all time", true],
  ["given user [$context]", true],
  ["current user, all swimlanes from 2024-03-04 to +35 days", true],
  ["given user [bob]", false],
  ["all swimlanes from 2024-03-04 as isoWeek", false],
  ["given user [ann], except trackers [mood]", false],
  ["all users, no tracker", false],
  ["given user [ann], given trackers [sleep]", false],
  // What only the server can decide.
  ["current user cohort", false],
  ["given groups [members], all trackers", false],
  ["current user where body is 'hi'", false],
  ["given trackers [mood]", false],
])("%s", (query, isSelected) => {
  const dispatch = Dispatch.fromTransport<Dispatch>({
    userId: "ann",
    when: "2024-03-06",
    trackerId: "t1",
    trackerHandle: "mood",
  });
  expect(selectsNew({ query, startDate: "2024-03-04", endDate: "2024-03-10" }, dispatch)).toBe(isSelected);
  const later = { query, startDate: "2024-02-04", endDate: "2024-02-10" };
  expect(selectsNew(later, dispatch)).toBe(isSelected && query.includes("all time"));
});

test("a post without a tracker is among those without one", () => {
  const post = Dispatch.fromTransport<Dispatch>({ userId: "ann" });
  expect(selectsNew({ query: "all users, all swimlanes, no tracker" }, post)).toBe(true);
});
