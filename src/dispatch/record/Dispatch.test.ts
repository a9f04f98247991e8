import { expect, test } from "vitest";
import { dayjs } from "../../core/support/dates/dates";
import { Tracker } from "../trackers/Tracker";
import { TrackerService } from "../trackers/TrackerService";
import { ContentBlocks } from "./ContentBlocks";
import { Dispatch } from "./Dispatch";
import type { DispatchBlock } from "./DispatchBlock";

const block = (kind: DispatchBlock["kind"], content: string): DispatchBlock => ({
  id: kind + content,
  kind,
  content,
});

test("a dispatch arrives with its values, display line, blocks and labels", () => {
  const [dispatch] = Dispatch.Apply([
    {
      data: '{"w":70}',
      displayExpression: "values.w * 2",
      displayFormat: "{values.w} kg",
      blocks: JSON.stringify([block("text", "Hi")]),
      labels: "a,red|b",
    },
  ]);
  expect(dispatch).toMatchObject({
    values: { w: 70, expression: 140 },
    materializedDisplay: "70 kg",
    materializedBlocks: [{ content: "Hi" }],
    materializedLabels: [{ labelId: "a" }, { labelId: "b" }],
  });
});

test.each([
  { what: "data", broken: { data: '"only a text"', displayExpression: "1 + 1" } },
  { what: "the display expression", broken: { displayExpression: "(((" } },
  { what: "the display format", broken: { displayFormat: "{values." } },
])("a fault in $what takes neither blocks nor labels away", ({ broken }) => {
  const texts = { blocks: JSON.stringify([block("text", "Hi")]), labels: "a" };
  expect(Dispatch.fromTransport({ ...texts, ...broken })).toMatchObject({
    materializedBlocks: [{ content: "Hi" }],
    materializedLabels: [{ labelId: "a" }],
  });
});

test("the transport form keeps unknown fields, and converting it again changes nothing", () => {
  const blocks = [
    block("header", "Hi"),
    block("text", "<br>"),
    block("attachment", "x"),
    block("text", "Body"),
  ];
  const transport = Dispatch.toTransport({
    when: "2024-03-10",
    values: { w: 70 },
    materializedBlocks: blocks,
    attachments: [{ id: "a" }, "b"],
    startTime: new Date(2023, 2, 10, 9, 30).toISOString(),
    inboxId: "i1",
  } as never);
  expect(transport).toEqual({
    when: "2024-03-10",
    data: '{"w":70}',
    body: "Hi\r\nBody",
    blocks: JSON.stringify(blocks),
    attachments: ["a", "b"],
    startTime: new Date(2024, 2, 10, 9, 30).toISOString(),
    inboxId: "i1",
  });
  expect(Dispatch.toTransport(transport)).toEqual(transport);
});

test("a time that can't be read keeps nothing else from being saved", () => {
  const transport = Dispatch.toTransport({ when: "2024-03-10", startTime: "soon", body: "Hi" });
  expect(transport).toEqual({ when: "2024-03-10", body: "Hi" });
});

test("an entry that ends at midnight reads the same from a server that keeps whole seconds", () => {
  const [sent, stored] = [999, 0].map((milliseconds) =>
    Dispatch.toTransport({
      when: "2024-03-10",
      endTime: new Date(2024, 2, 10, 23, 59, 59, milliseconds).toISOString(),
    }),
  );
  expect(sent).toEqual(stored);
});

test("a time moves to the dispatch's day over the turn of the year", () => {
  const moved = Dispatch.matchDate(new Date(2024, 11, 31, 9, 30), "2025-01-05");
  expect(moved.isSame(dayjs("2025-01-05T09:30"))).toBe(true);
});

test("what ends in the hour that comes twice when summer time ends doesn't end before it began", () => {
  const own = process.env.TZ;
  process.env.TZ = "Europe/Stockholm";
  const times = { startTime: "2026-10-25T00:30:00.000Z", endTime: "2026-10-25T01:00:00.000Z" };
  const transport = Dispatch.toTransport({ when: "2026-10-25", ...times });
  process.env.TZ = own;
  expect(transport).toMatchObject(times);
});

test("computed values read typed numbers, and no entry sees another's", () => {
  const tracker = Tracker.fromTransport({
    schemaText: JSON.stringify({
      properties: {
        a: {},
        sum: { $capture: { as: "compute", expression: "values.a + values.b", scope: { a: 0, b: 1000 } } },
      },
    }),
  });
  expect(Dispatch.processComputes({ a: "234.4" }, tracker)).toEqual({ sum: "1,234" });
  expect(Dispatch.processComputes({ a: "234,4" }, tracker)).toEqual({ sum: "1,234" });
  expect(Dispatch.processComputes({}, tracker)).toEqual({ sum: "1,000" });
});

test.each([
  { template: "{numeral:0.0} kg", shown: "71.5 kg" },
  { template: "{numeral:0} to {raw}", shown: "71 to 71.46" },
  { template: "numeral:0.0", shown: "71.5" },
  { template: "no format", shown: 71.46 },
])('the template "$template" shows $shown', ({ template, shown }) => {
  expect(Dispatch.formatValue(71.46, template)).toBe(shown);
});

test("blocks that hold only line breaks are left out", () => {
  const blocks = [block("text", "<BR>\r\n"), block("text", "a"), block("header", "b"), block("text", "c")];
  expect(ContentBlocks.contentByKind(blocks, "text")).toEqual(["a", "c"]);
  expect(ContentBlocks.contentByKind(undefined, "text")).toEqual([]);
});

const uuid = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";
test.each([
  { when: "it is named by its id", layout: { id: uuid }, found: uuid },
  { when: "a value of the entry names it", layout: { id: "$.layout" }, found: "page" },
  { when: "its condition holds", layout: { id: uuid, condition: "values.layout is 'page'" }, found: uuid },
  {
    when: "its condition does not hold",
    layout: { id: uuid, condition: "values.layout is 'x'" },
    found: undefined,
  },
  { when: "there is none", layout: undefined, found: undefined },
])("the display page of a tracker when $when", ({ layout, found }) => {
  const schema = { properties: {}, $options: { displayLayout: layout } };
  expect(Tracker.getLayoutId("display", schema, { values: { layout: "page" } })).toBe(found);
});

test("a tracker's settings have standards, and a schema that can't be read has no properties", () => {
  expect(Tracker.getAttr("captureAs", { $capture: { as: "compute" } })).toBe("compute");
  expect(Tracker.getAttr("captureAs", {})).toBe("text");
  expect(Tracker.getAttr("displayChartRaw", {})).toBe(false);
  expect(Tracker.fromTransport({ schemaText: "{" }).schema).toEqual({ properties: {} });
  expect(TrackerService.options(Tracker.fromTransport({}))).toBeUndefined();
  expect(TrackerService.options(Tracker.fromTransport({ hasBody: "none" }))).toEqual({ body: "none" });
});

test("an option of a tracker that is null is none", () => {
  const text = JSON.stringify({ $options: { userDirectory: null, edit: { author: null, user: true } } });
  const options = { edit: { user: true } };
  expect(Tracker.fromTransport({ id: "t", name: "T", schemaText: text } as never).schema.$options).toEqual(
    options,
  );
  expect(Dispatch.trackerOptions(Dispatch.fromTransport({ trackerConfig: text } as never))).toEqual(options);
});
