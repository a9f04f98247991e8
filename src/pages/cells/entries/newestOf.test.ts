import { expect, test } from "vitest";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import { newestOf } from "./newestOf";

test("the newest entry counts, whatever the order of the answer", () => {
  const entries = [
    { when: "2026-03-02", createdAt: "2026-03-02T08:00:00Z" },
    { when: "2026-03-04", createdAt: "2026-03-04T08:00:00Z" },
    { when: "2026-03-04", createdAt: "2026-03-04T09:00:00Z" },
    { when: "2026-03-03", createdAt: "2026-03-05T08:00:00Z" },
  ].map((fields) => Object.assign(new Dispatch(), fields));
  expect(newestOf(entries)).toBe(entries[2]);
  expect(newestOf(entries.toReversed())).toBe(entries[2]);
  const unsent = Object.assign(new Dispatch(), { when: "2026-03-04" });
  expect(newestOf([unsent, ...entries])).toBe(unsent);
});
