import { expect, test, vi } from "vitest";
import { SubmitRuleMatcher } from "./buttons/SubmitRuleMatcher";
import { centredCard } from "./carousels/DayCarouselTrack";
import { acceptedTypes } from "./files/FileDropZone";
import UploadSnackbar from "./files/UploadSnackbar";
import DeviceModeSwitcher from "./layout/DeviceModeSwitcher";
import { pageNumbers } from "./lists/pageNumbers";
import { toggleChecked } from "./lists/toggleChecked";
import { embedAddress } from "./media/mediaAddress";

vi.mock("../expressions/conditions/RuleEngine", () => ({
  RuleEngine: { run: (rule: string) => rule === "holds" },
}));

test("a checked entry takes its children along, and unknown ids stay", () => {
  const tree = { id: "a", children: [{ id: "b", children: [{ id: "c" }] }, { id: "d" }] };
  expect(toggleChecked(["elsewhere"], tree, true)).toEqual(["elsewhere", "a", "b", "d"]);
  expect(toggleChecked(["elsewhere", "a", "b", "c", "d"], tree.children[0]!, false)).toEqual([
    "elsewhere",
    "a",
    "d",
  ]);
});

test("upload messages", () => {
  const { snackBar, propsFromStep, startingProgress } = UploadSnackbar;
  expect([snackBar(1, 0), snackBar(3, 25)]).toEqual(["Uploading 1 file.. ---%", "Uploading 3 files.. 25%"]);
  const started = propsFromStep(startingProgress(), "start", { count: 1 });
  expect(started).toMatchObject({ open: true, count: 1 });
  expect(propsFromStep(started, "complete")).toMatchObject({ open: false, count: 0 });
});

test("the day in the middle, and the pull past the ends", () => {
  expect([0.1, 0, -0.4, -7.6, -14, -14.2].map((cursor) => centredCard(cursor, 15))).toEqual([
    -1, 0, 0, 8, 14, 15,
  ]);
});

test("a cell's own width for a device wins over its general one", () => {
  const cell = { display: { span: 6, mSpan: 12 } };
  expect(DeviceModeSwitcher.getSpan(cell, "display", "mobile")).toBe(12);
  expect(DeviceModeSwitcher.getSpan(cell, "display", "desktop")).toBe(6);
  expect(DeviceModeSwitcher.getSpan({ display: { dSpan: 4 } }, "display", "mobile")).toBe(12);
});

test("the first submit rule that applies counts; broken patterns are passed over", () => {
  const rules = [
    { match: "(", action: "hide" },
    { rule: "true", action: "hide" },
    { match: "yoga", rule: "fails", action: "hide" },
    { match: "yoga", rule: "holds", action: "disable" },
  ] as const;
  expect(SubmitRuleMatcher.test("content/yoga/1", [...rules])).toBe(rules[3]);
  expect(SubmitRuleMatcher.test("", [...rules])).toBeUndefined();
  expect(SubmitRuleMatcher.test("content/run", [...rules])).toBeUndefined();
});

test("file types by extension or MIME type", () => {
  expect(acceptedTypes(["image/*", ".pdf", "DOCX"])).toEqual({
    "image/*": [],
    "application/pdf": [".pdf"],
    "application/vnd.openxmlformats-officedocument.wordprocessingml.document": [".docx"],
  });
});

test.each([
  [
    "https://www.youtube.com/watch?list=x&v=dQw4w9WgXcQ",
    "https://www.youtube-nocookie.com/embed/dQw4w9WgXcQ?playsinline=1",
  ],
  ["https://vimeo.com/123456/abc123", "https://player.vimeo.com/video/123456?h=abc123"],
  ["https://evil.example/?https://vimeo.com/1", undefined],
])("%s plays in %s", (address, frame) => {
  expect(embedAddress(address)).toBe(frame);
});

test.each([
  { index: 0, count: 0, shown: [] },
  { index: 17, count: 18, shown: [0, 17] },
  { index: 18, count: 19, shown: [15, 18] },
  { index: 40, count: 100, shown: [37, 56] },
])("page $index of $count offers the pages around it", ({ index, count, shown }) => {
  const numbers = pageNumbers(index, count);
  expect([numbers[0], numbers.at(-1)].filter((page) => page !== undefined)).toEqual(shown);
});
