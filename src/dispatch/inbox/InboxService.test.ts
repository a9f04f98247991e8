import { expect, test } from "vitest";
import { InboxService } from "./InboxService";

test.each([
  { fields: "$inbox:review", options: { tracker: "t1" } },
  { fields: "$review", options: { value: "$review" } },
  { fields: "$inbox:other", options: { value: "$inbox:other" } },
  { fields: "$inbox:", options: { value: "$inbox:" } },
  { fields: "close", options: { value: "close" } },
])('a behaviour with the fields "$fields"', ({ fields, options }) => {
  const step = {
    config: [
      { handle: "review", opts: { tracker: "t1" } },
      { handle: "", opts: { wrong: true } },
    ],
  };
  expect(InboxService.processOpts(step, { fields })).toEqual(options);
});
