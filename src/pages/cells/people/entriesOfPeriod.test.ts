import { expect, test } from "vitest";
import { dayjs } from "../../../core/support/dates/dates";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import { entriesOfPeriod } from "./entriesOfPeriod";

test("a week goes on over the turn of the year", () => {
  const entries = ["2026-12-27", "2026-12-29", "2027-01-02"].map((when) =>
    Object.assign(new Dispatch(), { when }),
  );
  const week = { match: "YYYY-WW" };
  expect(entriesOfPeriod(entries, week, dayjs("2027-01-01"))).toEqual(entries.slice(1));
});

test.each([{}, { match: "" }])("a column with %o has today's entries", (column) => {
  const entries = ["2026-12-27", "2026-12-28"].map((when) => Object.assign(new Dispatch(), { when }));
  expect(entriesOfPeriod(entries, column, dayjs("2026-12-28T09:30"))).toEqual(entries.slice(1));
});
