import { expect, test } from "vitest";
import { ProgramQueryRewriter } from "./ProgramQueryRewriter";

const program = { id: "p1", cohortId: "c1", startDate: "2021-03-01", duration: 28, context: "u1" };

test.each([
  ["given program[$program] and $span", "given program[p1] and from 2021-03-01 to +28 days"],
  ["given cohort[$COHORT] from $SPAN", "given cohort[c1] from 2021-03-01 to +28 days"],
  ["$program or $program by user[$context]", "p1 or p1 by user[u1]"],
  ["", undefined],
])("%s asks for %s", (query, filled) => {
  expect(ProgramQueryRewriter.updateDispatchQuery(query, program)).toBe(filled);
});

test("users are asked for by the first placeholder only", () => {
  expect(ProgramQueryRewriter.updateUserQuery("$program $program $cohort", program)).toBe("p1 $program c1");
});
