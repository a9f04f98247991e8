/*
 * Checks the rows of a table from raw entries through the real fold to the shown texts, so a
 * change in `processDataSourceConnections` can fail here too. Four entries by three people on two
 * days serve all the tables. Each case lays its own connections and settings over them and
 * compares the whole rows, in order, as lines joined by bars.
 */
import { expect, test } from "vitest";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import type { UserRecord } from "../../../people/users/UserRecord";
import { processDataSourceConnections } from "../series/processDataSourceConnections";
import type { TableConnection, TableSettings } from "./TableSettings";
import { formatValue, tableRows } from "./tableRows";

/**
 * Only what is over 20 minutes counts as a run, so one of the four entries is a run and the others
 * are walks.
 */
const entry = (userId: string, when: string, minutes: number, more: object = {}) =>
  Dispatch.fromTransport({
    userId,
    displayName: { a: "beta", b: "Alpha", c: "alpha2" }[userId],
    when,
    data: JSON.stringify({ minutes, sport: minutes > 20 ? "run" : "walk" }),
    ...more,
  });

/**
 * The days come to 10 and 30 + 5 + 0 = 35 minutes. The entry of 0 shows how a zero is treated,
 * "XX" is a country without a name, and two entries have no country at all.
 */
const data = {
  week: {
    ls: [
      entry("a", "2024-03-04", 10, { userLocationCountry: "DE" }),
      entry("a", "2024-03-05", 30, { userLocationCountry: "XX" }),
      entry("b", "2024-03-05", 5),
      entry("c", "2024-03-05", 0),
    ],
    e: { query: "", startDate: "2024-03-04", endDate: "2024-03-05" },
  },
};
const minutes: TableConnection = {
  source: "week",
  title: "Minutes",
  pick: "values.minutes",
  apply: "sum(ls)",
};

/**
 * Listed people get their id in capitals as a name, so that a title from the list differs from one
 * out of the entries.
 */
function table(connect: TableConnection[], settings: TableSettings, users?: string[]) {
  const fold = processDataSourceConnections(connect, settings, data);
  const people = users?.map((id) => ({ id, name: id.toUpperCase() }) as UserRecord);
  return tableRows(fold, settings, people).map(({ title, cells }) =>
    [title, ...cells.map(({ text }) => text)].join(" | "),
  );
}

const days = { timeSeries: "YYYY-MM-DD" };

// In the case with averages the 0 counts as missing, so the second day is (30 + 5) / 2 = 17.5 and
// the last cell 10 + 17.5 = 27.5. For listed people the totals stay 10, 35 and 45, because they
// take in "a", who isn't listed.
test.each<{ when: string; rows: string[]; connect?: object[]; settings: TableSettings; users?: string[] }>([
  {
    when: "plain: by title, those without one last",
    connect: [
      {},
      { title: undefined, default: 1 },
      { title: "B", source: "none" },
      { title: "All", empty: "-" },
    ],
    settings: days,
    rows: ["All | 10 | 35", "Minutes | 10 | 35", " | 10 | 35"],
  },
  {
    when: "grouped by people: by name in any letter case, with totals of both directions",
    connect: [{ hTotal: ["sum(ls)", "Sum"], vTotal: ["sum(ls)", "Together", "0.0"], format: "0,0" }],
    settings: { ...days, groupBy: "$user" },
    rows: [
      "Minutes",
      "Alpha | 0 | 5 | 5",
      "alpha2 | 0 | 0 | 0",
      "beta | 10 | 30 | 40",
      "Together | 10.0 | 35.0 | 45.0",
    ],
  },
  {
    when: "with averages below sums: the last one is the sum of the averages",
    connect: [{ hTotal: ["sum(ls)", "Sum"], vTotal: ["mean(ls)", "On average"] }],
    settings: { ...days, groupBy: "$user" },
    rows: [
      "Minutes",
      "Alpha |  | 5 | 5",
      "alpha2 |  |  | 0",
      "beta | 10 | 30 | 40",
      "On average | 10 | 17.5 | 27.5",
    ],
  },
  {
    when: "grouped by a number: from low to high",
    settings: { single: true, groupBy: "minutes" },
    rows: ["Minutes", "[No value] | ", "5 | 5", "10 | 10", "30 | 30"],
  },
  {
    when: "grouped by country: codes as names, and one column for all time",
    settings: { single: true, groupBy: "$country", groupByTransform: "system:countryIso" },
    rows: ["Minutes", "Germany | 10", "Unknown | 30", "Unknown | 5"],
  },
  {
    when: "in two dimensions: the second below the first",
    connect: [{ groupedFormat: "0.0" }],
    settings: { ...days, groupBy: "$user, sport" },
    rows: [
      "Minutes",
      "Alpha |  | 5",
      "walk | 0.0 | 5.0",
      "alpha2 |  | ",
      "walk | 0.0 | 0.0",
      "beta | 10 | 30",
      "walk | 10.0 | 0.0",
      "run | 0.0 | 30.0",
    ],
  },
  {
    when: "for listed people: also for those without entries, and totals of everybody",
    connect: [{ hTotal: ["sum(ls)", "Sum"], vTotal: ["sum(ls)"] }],
    settings: { ...days, groupBy: "$user", users: "all" },
    users: ["b", "z"],
    rows: ["Minutes **", "B |  | 5 | 5", "Z | -- | --", "Total | 10 | 35 | 45"],
  },
])("a table $when", ({ connect = [{}], settings, users, rows }) => {
  // An explicit `title: undefined` also wins over the shared title, which is how a case gets a
  // series without one.
  const connections = connect.map((more) => ({ ...minutes, ...more }));
  expect(table(connections, settings, users)).toEqual(rows);
});

// Without a format a missing value stays empty, while a number pattern turns it into 0.
test.each([
  [0.5, "check", "✓"],
  [0, "check", ""],
  [-1, "check", ""],
  [undefined, undefined, ""],
  [undefined, "0,0", "0"],
  [1234.5, "0,0", "1,235"],
  ["fine", undefined, "fine"],
])("%s as %s reads %s", (value, format, text) => {
  expect(formatValue(value, format)).toBe(text);
});

test("a number brings the dispatches behind it, and the colour of the last rule that holds", () => {
  const settings = {
    ...days,
    conditionalBackground: { grey: "n > 1", "green, white": "n > 20", red: "n > 99" },
  };
  // The first day's 10 passes only `n > 1`. The second day's 35 also passes `n > 20`, which stands
  // later and wins. Its three dispatches include the one of 0 minutes.
  const [row] = tableRows(processDataSourceConnections([minutes], settings, data), settings);
  expect(row?.cells.map(({ dispatches, colors }) => [dispatches?.length, colors?.backgroundColor])).toEqual([
    [1, "grey"],
    [3, "green"],
  ]);
});
