/*
 * Holds example fields as plain data, keyed by the heading of their group. A sample is a field
 * spec without its `path`, which whoever draws it has to supply, plus the value that fills it;
 * samples without a value show the empty field. The shape of `value` follows the kind: a number
 * for `NUMERIC`, a list of strings for `CODE`, a list of objects for `FIELD_LIST`. Kinds can occur
 * more than once with other options, as `COLOR` does, so a kind is no unique key. The type doesn't
 * demand every kind, so a new one has to be added by hand.
 */
import { FieldKind } from "./FieldKind";
import type { FieldSpec } from "./FieldSpec";

/** A field and what stands in it when it is filled. */
export type FieldSample = Omit<FieldSpec, "path"> & { kind: FieldKind; value?: unknown };

/**
 * Pairs of stored value and label, shared by the dropdown, both radio samples and the checkboxes.
 * Their values must be first entries of a pair: "pear" selects Pear, and the checkboxes take a
 * list, `["pear", "plum"]`. `SELECT` and `MAP` take an object from value to label instead. Other
 * samples have to agree with themselves in the same way: the grouped list is grouped by `level`,
 * so its entry with the level "easy" stands under the key `easy`, and the table's columns name the
 * keys of its rows.
 */
const fruit = [
  ["apple", "Apple"],
  ["pear", "Pear"],
  ["plum", "Plum"],
];

/** One field of every kind, in groups as somebody would look for them. */
export const gallerySamples: Record<string, FieldSample[]> = {
  Texts: [
    { kind: FieldKind.FIELD, title: "Text", value: "Morning run" },
    { kind: FieldKind.EMAIL, title: "E-mail", value: "mia.berger@example.org" },
    { kind: FieldKind.NUMERIC, title: "Number", value: 12.5 },
    { kind: FieldKind.HANDLE, title: "Handle", value: "morning-run" },
    { kind: FieldKind.AUTO_NAME, title: "Name with a proposal", value: "Calm Harbor" },
    { kind: FieldKind.ICON, title: "Icon", value: "star" },
    { kind: FieldKind.CRON, title: "Schedule", value: "0 8 * * 1-5" },
    {
      kind: FieldKind.BLOCK,
      title: "Block of text",
      value: "Warm up slowly.\nStretch afterwards.",
      config: { rows: 3 },
    },
    { kind: FieldKind.CODE, title: "Code", value: ["user is admin", "or user is trainer"] },
    { kind: FieldKind.JSON_TEXT, title: "JSON as text", value: '{\n  "days": 5\n}' },
    { kind: FieldKind.JSON, title: "JSON", value: { days: 5, rest: ["sat", "sun"] } },
    {
      kind: FieldKind.RICH_TEXT,
      title: "Rich text",
      value: "<p>Drink <strong>enough</strong> water.</p>",
      config: { height: 160 },
    },
  ],
  Choices: [
    { kind: FieldKind.DROPDOWN, title: "Dropdown", opts: fruit, value: "pear" },
    {
      kind: FieldKind.SELECT,
      title: "Select",
      opts: { "YYYY-MM-DD": "Day", "YYYY-ww": "Week" },
      value: "YYYY-ww",
    },
    { kind: FieldKind.MAP, title: "Map", opts: { kg: "Kilograms", lb: "Pounds" }, value: "kg" },
    { kind: FieldKind.BOOLEAN, title: "Yes or no", value: true },
    { kind: FieldKind.LANGUAGES, title: "Language", value: "de" },
    { kind: FieldKind.TIMEZONE, title: "Time zone", value: "Europe/Berlin" },
    {
      kind: FieldKind.PLUCK,
      title: "From the same document",
      opts: { path: "variants", key: "handle" },
      value: "long",
    },
    { kind: FieldKind.RADIO, title: "Radio buttons", opts: fruit, value: "plum" },
    { kind: FieldKind.RADIO_LIST, title: "List of radio buttons", opts: fruit, value: "apple" },
    { kind: FieldKind.CHECKBOX, title: "Checkboxes", opts: fruit, value: ["pear", "plum"] },
    { kind: FieldKind.STATUS, title: "Status", value: "active" },
    { kind: FieldKind.ESTATUS, title: "Status of an entity", value: "retired" },
    { kind: FieldKind.CHIPS, title: "Chips", value: ["running", "outdoors"] },
  ],
  "Dates and colours": [
    { kind: FieldKind.DATE, title: "Date", value: "2026-03-14" },
    { kind: FieldKind.TIME_OFFSET, title: "Time of day", value: 450 },
    { kind: FieldKind.COLOR, title: "Colour", value: "#1693A5" },
    { kind: FieldKind.COLOR, title: "Colour by sliders", opts: "slider", value: "#dc5e3f" },
  ],
  "To read": [
    { kind: FieldKind.READONLY, title: "Duration", value: "45 minutes" },
    { kind: FieldKind.DATE_READONLY, title: "Created", value: "2026-03-14T09:30:00Z" },
    { kind: FieldKind.HELP, title: "Help", config: { help: "A member sees this text below the title." } },
    { kind: FieldKind.POPUP, title: "Popup", value: "Rest day" },
    { kind: FieldKind.HIDDEN, title: "Hidden (nothing to see)", default: 1 },
    { kind: FieldKind.IMAGE, title: "Image", value: "/static/logo/carvoni/color.svg" },
    { kind: FieldKind.PHONE, title: "Phone", value: "+44 20 7946 0000" },
    {
      kind: FieldKind.URL,
      title: "Address",
      value: "https://example.org/a/rather/long/way/to/the/page/that/is/meant",
    },
    { kind: FieldKind.JOIN, title: "Joined", value: ["running", "outdoors"] },
  ],
  "From the org": [
    { kind: FieldKind.GROUPS, title: "Group" },
    {
      kind: FieldKind.SWIMLANES,
      title: "Swimlane",
      value: "no-such-swimlane",
      config: { property: "handle" },
    },
    {
      kind: FieldKind.SWIMLANES,
      title: "Swimlanes",
      value: ["general"],
      config: { property: "handle", mode: "multi" },
    },
    { kind: FieldKind.TRACKERS, title: "Tracker", config: { property: "handle", allowClear: true } },
    { kind: FieldKind.PROGRAM_KINDS, title: "Program kind" },
    { kind: FieldKind.LAYOUTS, title: "Layout", config: { property: "handle", allowClear: true } },
    {
      kind: FieldKind.LAYOUT_PREVIEW,
      title: "Preview of a layout",
      value: "home",
      config: { show: [{ field: "page.title" }] },
    },
    { kind: FieldKind.LIST_SCRIPT, title: "Script" },
    { kind: FieldKind.ORGS, title: "Child orgs", value: [] },
  ],
  "Lists and files": [
    {
      kind: FieldKind.FIELD_LIST,
      title: "List of entries",
      opts: [
        { path: "name", title: "Name" },
        { path: "days", title: "Days", kind: FieldKind.NUMERIC },
      ],
      value: [
        { name: "Base", days: 14 },
        { name: "Build", days: 21 },
      ],
    },
    {
      kind: FieldKind.FIELD_LIST,
      title: "List of exercises",
      opts: [{ path: "handle", title: "Handle" }],
      config: {
        itemLabel: "Add exercise",
        itemAction: "search",
        itemVerify: "search",
        options: { instanceArray: "tabs", fields: ["page.title"] },
      },
      value: [{ handle: "home", instance: { level: "easy", repetitions: 8 } }],
    },
    {
      kind: FieldKind.TABLE,
      title: "Table",
      config: {
        fields: [
          { title: "Level", field: "level" },
          { title: "Repetitions", field: "repetitions" },
        ],
      },
      value: [
        { level: "easy", repetitions: "8" },
        { level: "hard", repetitions: "15" },
      ],
    },
    {
      kind: FieldKind.CHILD_KEYS,
      title: "Grouped list",
      opts: {
        table: [{ field: "title", flex: 2 }, { field: "level" }],
        grouping: "level",
        form: [
          { path: "title", title: "Title" },
          { path: "introduction", title: "Introduction", kind: FieldKind.BLOCK },
          { path: "level", title: "Level" },
        ],
        required: ["title", "introduction", "level"],
        title: "New list",
        cloneTitle: "Clone list",
      },
      value: { easy: [{ title: "First steps", introduction: "Slowly", level: "easy" }] },
    },
    {
      kind: FieldKind.GROUPING,
      title: "Beside each other",
      opts: [
        { path: "cycleCount", title: "Cycles", kind: FieldKind.NUMERIC },
        { path: "cycleDays", title: "Days", kind: FieldKind.NUMERIC },
      ],
    },
    {
      kind: FieldKind.ATTACHMENT,
      title: "File",
      value: { remote: true, url: "/static/logo/carvoni/color.svg" },
    },
    { kind: FieldKind.ATTACHMENT_ID, title: "File by its id" },
  ],
};
