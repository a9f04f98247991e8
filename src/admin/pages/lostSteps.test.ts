import { expect, test } from "vitest";
import { lostSteps } from "./lostSteps";

const body = (called: string) =>
  JSON.stringify({
    start: { step: { paths: [{ label: "Called", step: "called" }, { label: "Only a text" }] } },
    [called]: { step: { behaviors: [{ behavior: "automatic", target: "start" }] } },
  });

test("a choice that leads to a deleted step is named before the workflow is saved", () => {
  expect(lostSteps(body("called"))).toBeUndefined();
  expect(lostSteps(body("phoned"))).toContain("“start” → “called”");
  expect(lostSteps("{")).toBeUndefined();
  expect(lostSteps("{}")).toBeUndefined();
  expect(lostSteps('{"first":{}}')).toContain("“start”");
});
