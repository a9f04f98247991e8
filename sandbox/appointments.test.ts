import { expect, test } from "vitest";
import { isTaken } from "./appointments";
import type { Org } from "./records";

const at = (hour: string) => ({
  startTime: `2024-03-29T${hour}:00:00Z`,
  endTime: `2024-03-29T${hour}:30:00Z`,
});
const call = (hour: string) => ({ ...at(hour), data: '{"video":"room"}' });

test.each([
  { when: "the coach has an appointment of their own", other: { userId: "coach", ...at("10") }, taken: true },
  {
    when: "the coach leads a course",
    other: { actions: [{ userId: "coach", event: "leader" }], ...at("10") },
    taken: true,
  },
  {
    when: "the coach only liked it",
    other: { actions: [{ userId: "coach", event: "like" }], ...at("10") },
    taken: false,
  },
  { when: "somebody else has one", other: { userId: "other", ...at("10") }, taken: false },
  { when: "somebody else has a call", other: { userId: "other", ...call("10") }, taken: true },
  {
    when: "the coach's schedule reminds them",
    other: { userId: "coach", serviceId: "schedule", ...at("10") },
    taken: false,
  },
  { when: "it is over by then", other: { userId: "coach", ...call("09") }, taken: false },
])("a time is taken where $when: $taken", ({ other, taken }) => {
  const org = { dispatches: { between: () => [{ id: "other", actions: [], ...other }] } } as unknown as Org;
  expect(isTaken(org, call("10"), ["member", "coach"])).toBe(taken);
});
