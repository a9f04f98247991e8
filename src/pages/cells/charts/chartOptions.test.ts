import { expect, test, vi } from "vitest";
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

test("the numbers on both sides of a chart are written as their reader does", () => {
  vi.spyOn(navigator, "languages", "get").mockReturnValue(["pt-BR"]);
  const { yAxis } = chartOptions([weight], labels, { "yAxis[1].position": "right" });
  const axes = yAxis as { valueFormatter: (value: number, tick: object) => string }[];
  const ticks = axes.map(({ valueFormatter }) => valueFormatter(1200, { defaultTickLabel: "1,200" }));
  expect(ticks).toEqual(["1.200", "1.200"]);
});

test("a setting that puts a text or a number in an axis's place leaves the chart as it is", () => {
  for (const settings of [{ yAxis: false }, { "yAxis[0]": "left" }])
    expect(chartOptions([weight], labels, settings).series).toHaveLength(1);
});
