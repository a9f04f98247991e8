import { expect, test } from "vitest";
import { dayjs } from "../../core/support/dates/dates";
import { heatOf } from "./heat";
import type { OrgDashboardRow } from "./OrgDashboardService";
import { TimeSeries } from "./TimeSeries";
import { totalsOf } from "./totalsOf";

const row = (date: string, grouping = ""): OrgDashboardRow => ({
  entity: "chat",
  date,
  grouping,
  destination: null,
  destinationKind: null,
  destinationName: null,
});

test("rows are counted by period and value, and each period of the window has its label", async () => {
  const rows = [
    row("2026-03-03", "direct"),
    row("2026-03-03T23:59:00", "group"),
    row("2026-03-04", "direct"),
    row("2026-03-04", "direct"),
    row("2026-03-04"),
  ];
  const [from, until] = [dayjs("2026-03-01T23:59:59.999"), dayjs("2026-03-04T10:00")];
  const days = await TimeSeries.reduceStream(from, until, rows, "day");
  expect(days.axis).toEqual(["direct", "group", "$"]);
  expect(days.labels.map(({ key }) => key)).toEqual(["2026-03-01", "2026-03-02", "2026-03-03", "2026-03-04"]);
  expect(Object.fromEntries(days.stream.get("2026-03-04")!)).toEqual({ direct: 2, $: 1 });
  expect(totalsOf(days)).toEqual([0, 0, 2, 3]);
  expect(heatOf(days)).toEqual({ values: ["direct", "group", "$"], low: 1, high: 2 });

  const weeks = await TimeSeries.reduceStream(from, until, rows, "week");
  expect(weeks.labels.map(({ key }) => key)).toEqual(["2026-09", "2026-10"]);
  expect([...weeks.stream.keys()]).toEqual(["2026-10"]);
});

test("the turn of a year stays in its week, and no month is left out after a long one", async () => {
  const window = [dayjs("2026-10-31"), dayjs("2027-01-05")] as const;
  const months = await TimeSeries.reduceStream(...window, [row("2027-01-01")], "month");
  expect(months.labels.map(({ key }) => key)).toEqual(["2026-10", "2026-11", "2026-12", "2027-01"]);
  const weeks = await TimeSeries.reduceStream(...window, [row("2027-01-01")], "week");
  expect([...weeks.stream.keys()]).toEqual(["2026-53"]);
});
