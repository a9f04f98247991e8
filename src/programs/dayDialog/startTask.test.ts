/*
 * Checks that the address of a started action is enough to restore its program and day.
 */
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { restoreProgramContext } from "../days/restoreProgramContext";
import { startTask } from "./startTask";

test("an action that is loaded again still belongs to the program's day that it was started from", () => {
  const weigh = { handle: "weigh", action: "dispatch", tracker: "t1" };
  const program = {
    id: "p1",
    name: "Twelve weeks",
    jsonBase: { variants: [weigh] },
  };
  vi.spyOn(SessionService.Instance, "getPrograms").mockReturnValue([program] as never);
  const address = startTask(program, { variant: "weigh" }, {}, "2024-03-08")!;
  // Acts as the reload, after which the address is all that is left to go by.
  AppContext.clearProgramContext();

  // The address is only a path with a query, which can't be parsed without a base.
  const { searchParams } = new URL(address, "https://x.test");
  restoreProgramContext(searchParams.get("program"), searchParams.get("day"));
  expect(AppContext.getProgramContext()).toBe(program);
  expect(AppContext.getProgramDate()).toBe("2024-03-08");
});
