import { expect, test } from "vitest";
import { chartOptions } from "./chartOptions";

const labels = ["a", "b", "c"].map((key) => ({ key, label: key, iso: "" }));
const weight = { source: "s", apply: "", dataAll: { values: { a: 60, c: "62" }, dispatches: {} } };

test("a chart with gaps joins its dots and fits its axis, unless the org says otherwise", () => {
  const read = (defaultValue: number | null, settings = {}) => {
    const { series, yAxis } = chartOptions([weight], labels, settings, defaultValue);
    return {
      data: series[0]!.data,
      isJoined: series[0]!.connectNulls,
      from: (yAxis![0] as { min?: number }).min,
    };
  };
  expect(read(null)).toEqual({ data: [60, null, 62], isJoined: true, from: 59.8 });
  expect(read(null, { "yAxis[0].min": 0 }).from).toBe(0);
  expect(read(0)).toEqual({ data: [60, 0, 62], isJoined: false, from: undefined });
});
