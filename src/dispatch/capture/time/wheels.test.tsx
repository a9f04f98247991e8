import { screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { Platform } from "../../../core/support/platform/Platform";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import type { CaptureControlProps } from "../CaptureControlProps";
import ClockRangeWheel from "./ClockRangeWheel";
import DurationWheel from "./DurationWheel";

type Wheel = { items: { description: string }[][]; defaultItems: Record<string, string>; title: string };

const showSelector = vi.fn<(wheel: Wheel, answer: (chosen: { index: number }[]) => void) => void>();

beforeEach(() => {
  vi.stubGlobal("cordova", {});
  vi.stubGlobal("SelectorCordovaPlugin", { showSelector });
  Platform.initialize("mobile");
});

/** Opens the phone's wheel and confirms it: where it stands, or on the given entries. */
function turn(Control: typeof DurationWheel, props: Partial<CaptureControlProps>, entries?: string[]) {
  const onChange = vi.fn();
  const { unmount } = renderWithTexts(
    <Control
      component={{}}
      document={{}}
      onChange={onChange}
      onStart={() => {}}
      onFullPathChange={() => {}}
      {...props}
    />,
  );
  screen.getByRole("button").click();
  const [wheel, answer] = showSelector.mock.lastCall!;
  const chosen = wheel.items.map((column, position) => {
    const wanted = entries?.[position] ?? wheel.defaultItems[position] ?? column[0]!.description;
    return { index: column.findIndex(({ description }) => description === wanted) };
  });
  answer(chosen);
  unmount();
  return { wheel, value: onChange.mock.lastCall?.[0] };
}

test.each([
  { format: "hh:mm", value: 3725, stored: 3720, title: "Time", columns: [36, 60, 1] },
  { format: "hh:mm:ss", value: 3725, stored: 3725, title: "HR    MIN    SEC", columns: [36, 60, 60] },
  { format: "hh:mm", value: 48 * 3600, stored: 48 * 3600, title: "Time", columns: [49, 60, 1] },
  { format: "mm:ss", value: 4000, stored: 4000, title: "Time", columns: [360, 60, 1] },
  { format: "mm:ss:ms", value: 83, stored: 83, title: "    MIN    SEC    MS", columns: [360, 60, 1000] },
])("a duration of $value seconds as $format", ({ format, value, stored, title, columns }) => {
  const turned = turn(DurationWheel, { component: { $capture: { format } }, value });
  expect(turned.value).toBe(stored);
  expect(turned.wheel.title).toBe(title);
  expect(turned.wheel.items.map((column) => column.length)).toEqual(columns);
});

test("a range is turned from start to end", () => {
  const { value } = turn(ClockRangeWheel, { value: "8-16" }, ["09:", "05", "to", "17:", "30"]);
  expect(value).toBe("9.083333333333334-17.5");
  expect(turn(ClockRangeWheel, { value: "22.50000" }).wheel.defaultItems).toEqual({ 0: "22:", 1: "30" });
  expect(turn(ClockRangeWheel, { value: "9.98333-17.11667" }).value).toBe("10-17.083333333333332");
  const open = { component: { $capture: { confirm: false } } };
  expect(turn(ClockRangeWheel, open, ["09:", "00", "to", "10:", "00"]).value).toBe("9-10");
});
