import { screen, waitFor } from "@testing-library/react";
import { beforeAll, expect, test } from "vitest";
import { dayjs, machineFormat } from "../../../core/support/dates/dates";
import { Platform } from "../../../core/support/platform/Platform";
import type { FieldConfig } from "../FieldSpec";
import { openForm } from "../formHarness";
// Loaded beforehand: on a busy machine that takes longer than the test itself.
import "../../dates/DatePickerDialog";
import "./DateField";

beforeAll(() => Platform.initialize("web"));

const wrong = "Please enter a valid date";

async function open(config: FieldConfig, day?: string) {
  const view = openForm([{ path: "day", title: "Day", kind: "date", config }], { day });
  const input = await screen.findByRole<HTMLInputElement>("textbox", { name: "Day" });
  const enter = async (text: string) => {
    await view.user.tripleClick(input);
    await view.user.keyboard(`{Backspace}${text}`);
    await view.user.tab();
  };
  return { ...view, input, enter };
}

test("a typed date counts once the field is left, and is written as it was understood", async () => {
  const { enter, input, changes, user } = await open({ format: "MM/DD/YYYY" }, "2026-03-14");
  await enter("2/31/2026");
  expect(changes).toEqual([]);
  expect(screen.getByText(wrong)).toBeTruthy();
  await enter("28 Feb 2026");
  expect(changes).toEqual([["day", "2026-02-28"]]);
  expect(input.value).toBe("02/28/2026");
  expect(screen.queryByText(wrong)).toBeNull();
  await enter("2026-02-28");
  expect(input.value).toBe("02/28/2026");
  await user.clear(input);
  await user.keyboard("{Enter}");
  expect(changes).toEqual([
    ["day", "2026-02-28"],
    ["day", undefined],
  ]);
});

test("nobody is born tomorrow, and an empty birthday stays empty until somebody chooses one", async () => {
  const { enter, changes, user } = await open({ openTo: "year", opensAt: "2000-01-01", isBirthday: true });
  for (const text of ["5 May 2085", machineFormat(dayjs().add(1, "day")), "1405-09-14"]) {
    await enter(text);
    expect(screen.getByText(wrong)).toBeTruthy();
  }
  await enter("");
  await user.click(screen.getByRole("button", { name: "Choose a date Day" }));
  const year = await screen.findByRole("radio", { name: "1999" });
  expect(changes).toEqual([]);
  await user.click(year);
  await user.click(await screen.findByRole("radio", { name: "January" }));
  await user.click(await screen.findByRole("gridcell", { name: "14" }));
  await waitFor(() => expect(changes).toEqual([["day", "1999-01-14"]]));
  await enter("5 May 2522");
  expect(changes.at(-1)).toEqual(["day", "1979-05-05"]);
});
