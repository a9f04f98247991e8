import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { usesOfKind } from "./usesOfProgram";

test("a ticket waits to be used, too, when the program that it was used for was deleted", async () => {
  const ticket = (id: string, state: string, programId: string | null) => ({ id, state, programId });
  fakePlatform({
    adminPrograms: { programs: [{ id: "run", name: "Spring", programKind: "another" }] },
    adminProgramTickets: {
      programTickets: [
        ticket("t1", "ready", null),
        ticket("t2", "consumed", "run"),
        ticket("t3", "consumed", "deleted"),
        ticket("t4", "canceled", null),
      ],
    },
  });
  expect(await usesOfKind("kind")).toEqual(["2 tickets for it wait to be used."]);
});
