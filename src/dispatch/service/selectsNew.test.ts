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
  expect(selectsNew(question)(ofAnn!)).toBe("yes");
  expect(selectsNew(question)(ofBob!)).toBe("unsure");
});

test.each<[query: string, isSelected: "yes" | "no" | "unsure"]>([
  ["current user", "yes"],
  ["given user [ann], all trackers, all security from 2024-03-06 to -27 days", "yes"],
  ["given users [bob, ann] given trackers [sleep,t1] from today as day desc limit 100", "yes"],
  ["all users, given trackers [mood] from -7 to +7 days", "yes"],
  ["all users from all time", "yes"],
  ["given user [$context]", "yes"],
  ["current user, all swimlanes from 2024-03-04 to +35 days", "yes"],
  ["given user [bob]", "unsure"],
  ["all swimlanes from 2024-03-04 as isoWeek", "unsure"],
  ["given user [ann], except trackers [mood]", "no"],
  ["all users, no tracker", "no"],
  ["given user [ann], given trackers [sleep]", "no"],
  // What only the server can decide.
  ["current user cohort", "unsure"],
  ["given groups [members], all trackers", "unsure"],
  ["current user where body is 'hi'", "unsure"],
  ["given trackers [mood]", "unsure"],
])("%s", (query, isSelected) => {
  const dispatch = Dispatch.fromTransport<Dispatch>({
    userId: "ann",
    when: "2024-03-06",
    trackerId: "t1",
    trackerHandle: "mood",
  });
  const answer = { query, startDate: "2024-03-04", endDate: "2024-03-10" };
  expect(selectsNew(answer)(dispatch)).toBe(isSelected);
  const later = { query, startDate: "2024-02-04", endDate: "2024-02-10" };
  expect(selectsNew(later)(dispatch) === "yes").toBe(query.includes("all time"));
});

test("a post without a tracker is among those without one", () => {
  const post = Dispatch.fromTransport<Dispatch>({ userId: "ann" });
  expect(selectsNew({ query: "all users, all swimlanes, no tracker" })(post)).toBe("yes");
});
