import { expect, test } from "vitest";
import { groupedTasks } from "../../../programs/days/programTasks";
import { ProgramDayForm } from "./ProgramDayForm";
import programKinds from "./programKinds";

test.each([
  ["a day", ProgramDayForm.find(({ path }) => path === "grouped")?.config],
  ["the time before the start", programKinds.find(({ path }) => path === "pre.grouped")],
])("a repeated task that was just added to %s has a mark on the card", (_, list) => {
  const { template = {} } = list as { template?: object };
  const [task] = groupedTasks([template], { date: "2026-12-29", dispatches: [] });
  expect(task!.marks).toHaveLength(1);
});
