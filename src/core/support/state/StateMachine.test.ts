/*
 * Drives small machines through `fire` and looks at the answer, the state and the steps given to
 * the hook. `door` covers a single state, a list of states and "*" as origins; the last machine
 * uses one name twice, so that the current state picks the row.
 */
import { expect, test } from "vitest";
import { StateMachine } from "./StateMachine";

function door(steps: string[] = []) {
  return new StateMachine({
    initial: "closed",
    transitions: [
      { name: "open", from: "closed", to: "open" },
      { name: "close", from: ["open", "ajar"], to: "closed" },
      { name: "lock", from: "closed", to: "locked" },
      { name: "break", from: "*", to: "broken" },
    ] as const,
    onTransition: ({ name, from, to }) => steps.push(`${name}: ${from} > ${to}`),
  });
}

test("a refused transition changes nothing and calls no hook", () => {
  const steps: string[] = [];
  const machine = door(steps);
  expect(machine.fire("close")).toBe(false);
  expect(machine.state).toBe("closed");
  expect(steps).toEqual([]);
});

test("hooks see where a transition came from and went to", () => {
  const steps: string[] = [];
  const machine = door(steps);
  expect([machine.fire("open"), machine.fire("close"), machine.fire("break")]).toEqual([true, true, true]);
  expect(steps).toEqual(["open: closed > open", "close: open > closed", "break: closed > broken"]);
});

test("a hook may fire the next transition", () => {
  // The type is written out because the hook names `machine` inside its own initializer, where
  // TypeScript can't infer it.
  const machine: StateMachine<"a" | "b" | "c", "go"> = new StateMachine({
    initial: "a",
    transitions: [
      { name: "go", from: "a", to: "b" },
      { name: "go", from: "b", to: "c" },
    ],
    // The state is already "b" here, so the inner "go" fits the second row; its own step to "c"
    // ends the chain.
    onTransition: ({ to }) => to === "b" && machine.fire("go"),
  });
  machine.fire("go");
  expect(machine.state).toBe("c");
});
