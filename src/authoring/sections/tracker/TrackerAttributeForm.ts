/*
 * Describes the form for one attribute of a tracker. The choices "$capture.as" and "$display.as"
 * stand near the top and steer most of what follows: isEntered, isAdded and isShown build
 * conditions on such choices, and a field shows while its condition holds. namesOf turns the
 * tables of kinds into the choices, so a kind added to a table is offered without a change here,
 * though settings of its own still need fields. A field for a new key also needs its entry in
 * trackerReads, or the comparison in the tests fails.
 */
import { iconChoices } from "../../../admin/frame/iconChoices";
import { captureKinds } from "../../../dispatch/capture/captureKinds";
import { displayKinds } from "../../../dispatch/display/displayKinds";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { TableColumn } from "../../../ui/forms/structured/fieldsOf";
import { choice } from "../choice";
import { condition } from "../condition";
import { pairTable, table } from "../table";

/** Without those that are only another way to write one: "iconMulti" is "icon-multi". */
function namesOf(kinds: object): string[] {
  // Only the keys of the table matter, not what they stand for. The full list is kept because each
  // name is judged by whether another one is present. The result has the order of the table, so
  // both callers sort it: the display kinds directly, the kinds of input after "compute" and
  // "hidden" have joined them. As filter returns a new array, sorting in place leaves the table as
  // it was.
  const names = Object.keys(kinds);
  return names.filter((name) => {
    // Puts a hyphen before each capital and makes it small: in "iconMulti" the M becomes "-m",
    // which gives "icon-multi". Names without capitals, such as "text" or "clock-range", come out
    // unchanged. Two capitals in a row get a hyphen each, and a capital at the start gives a
    // leading hyphen, so such a name finds its twin only if that is spelled in just this way.
    const plain = name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);
    // A name stays if it is already plain, or if the table has no plain twin for it. With
    // "iconMulti" and "icon-multi" both present, the first goes, since its plain form differs and
    // is found, and the second stays. Without the first test every plain name would find itself in
    // the list and be dropped; without the second, a kind that is written only with capitals could
    // no longer be chosen. The conditions below rely on the spelling that is left, as in
    // isEntered("icon-multi").
    return plain === name || !names.includes(plain);
  });
}

/** Nobody enters the first two. */
const entered = ["compute", "hidden", ...namesOf(captureKinds)].sort();

/** What can be entered for each entry of a "dynamic" value. */
const addedKinds = ["text", "block", "number", "range", "stars", "time", "boolean"];

/**
 * Holds when the kind of input is among those given: isEntered("rating", "range") looks for
 * either. Some keys have several fields, and their conditions must not overlap, or one key is
 * edited in two places. "maximum" belongs to the scale for "rating" and "range" but to the number
 * of stars for "stars"; "$data.source" is a pair table for "autocomplete" and a table with icons
 * and colors for "popup". The two fields for "default" use the same kinds, once with op "not", so
 * that exactly one shows; change both together.
 */
const isEntered = (...as: string[]) => ({ left: "$capture.as", right: as });
/**
 * Looks one level deeper than isEntered: there "dynamic" says that members add entries themselves,
 * and this path says how the value of each such entry is put in. It serves the fields within
 * "dynamic.grouping", which has its own condition on "dynamic". Two of them fill
 * "$capture.schema.value.maximum", with a default of 10 for "range" and 5 for "stars"; as the
 * kinds differ, only one shows at a time. The names given must come from addedKinds, because a
 * kind that can't be chosen there would never bring up its field.
 */
const isAdded = (...as: string[]) => ({ left: "$capture.schema.value.$capture.as", right: as });
/**
 * How a value is shown is chosen apart from how it is entered, so both sorts of condition can hold
 * at once: a value entered as "number" and shown as "chart" gets the label of the input and the
 * settings of the chart. The three chart kinds share one grouping, and "numeral" brings the
 * calculation. The number format and the style classes have no condition and stay in view whatever
 * is chosen.
 */
const isShown = (...as: string[]) => ({ left: "$display.as", right: as });

/**
 * Offered alike for the input and for the display, each starting at "always". Of these four only
 * "rule" opens further fields, a text and an action, in "capture.rule.grouping" or
 * "display.rule.grouping"; the other three need nothing more. Both groupings compare with this
 * very word, so renaming it here alone would keep them hidden. The actions differ: an input can be
 * hidden, disabled or shown, a display only hidden or shown. For the comparison with trackerReads
 * all these settings count as the single key "rule", once below "$capture." and once below
 * "$display.".
 */
const ruleSettings = ["always", "exists", "never", "rule"];

/** How a choice looks, as columns of the table of choices. */
const look: readonly TableColumn[] = [
  { title: "Icon", field: "icon", kind: FieldKind.DROPDOWN, opts: iconChoices },
  { title: "Color", field: "color", kind: FieldKind.COLOR },
];

/** How one value is entered and shown. Most fields concern a few ways of entering it, and show with these only. */
export const TrackerAttributeForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "description", resource: "admin.form.descriptionOptional" },
  { path: "$capture.label", resource: "admin.form.$capture.label", conditional: isEntered("number") },
  {
    path: "captureAndDisplay",
    kind: FieldKind.GROUPING,
    resource: "admin.form.captureAndDisplay",
    opts: [
      choice("$capture.as", "admin.form.captureAs", entered, "text"),
      choice("$display.as", "admin.form.displayAs", namesOf(displayKinds).sort(), "text"),
      choice("$capture.rule.setting", "admin.form.$capture.rule.setting", ruleSettings, "always"),
      choice("$display.rule.setting", "admin.form.$display.rule.setting", ruleSettings, "always"),
    ],
  },
  {
    path: "$capture.input",
    resource: "admin.form.$capture.input",
    kind: FieldKind.DROPDOWN,
    opts: ["check", "toggle", "radio"],
    default: "toggle",
    conditional: isEntered("boolean"),
  },
  {
    path: "$capture.trigger",
    resource: "admin.form.$capture.trigger",
    kind: FieldKind.DROPDOWN,
    opts: ["camera", "library", "video", "photo", "wiki"],
    default: "camera",
    conditional: isEntered("trigger"),
  },
  {
    path: "$capture.wiki",
    resource: "admin.module.infoLink",
    kind: FieldKind.WIKI_PAGES,
    conditional: { left: "$capture.trigger", right: ["wiki"] },
  },
  {
    path: "$capture.attachmentCount",
    title: "Number of photos",
    kind: FieldKind.NUMERIC,
    conditional: { left: "$capture.trigger", right: ["photo"] },
  },
  {
    path: "$capture.autoStart",
    resource: "admin.form.$capture.autoStart",
    kind: FieldKind.BOOLEAN,
    default: "always",
    conditional: isEntered("timer"),
  },
  {
    path: "$capture.searchOptions.types",
    resource: "admin.form.$capture.searchOptions.types",
    kind: FieldKind.CHIPS,
    conditional: isEntered("location"),
  },
  {
    path: "rating.grouping",
    kind: FieldKind.GROUPING,
    resource: "admin.form.rating.grouping",
    conditional: isEntered("rating", "range"),
    opts: [
      { path: "minimum", resource: "admin.form.minimum", kind: FieldKind.NUMERIC, default: "0" },
      { path: "maximum", resource: "admin.form.maximum", kind: FieldKind.NUMERIC, default: "10" },
      { path: "multipleOf", resource: "admin.form.multipleOf", kind: FieldKind.NUMERIC, default: "1" },
      { path: "$capture.markFormat", resource: "admin.form.$capture.as.markerFormat", default: "0,0" },
    ],
  },
  {
    path: "marks.grouping",
    kind: FieldKind.GROUPING,
    title: "Marks",
    conditional: isEntered("rating", "range"),
    opts: [
      { path: "$capture.marks", title: "Numbers below the scale", kind: FieldKind.BOOLEAN, default: true },
      {
        path: "$capture.markLabel",
        title: "Number above the thumb",
        kind: FieldKind.DROPDOWN,
        opts: ["auto", "on", "off"],
        default: "auto",
      },
    ],
  },
  {
    path: "$capture.default",
    title: "Start value",
    kind: FieldKind.NUMERIC,
    conditional: { left: "$capture.default", op: "exists" },
  },
  {
    path: "maximum",
    title: "Number of stars",
    kind: FieldKind.NUMERIC,
    default: "5",
    conditional: isEntered("stars"),
  },
  {
    path: "convert.grouping",
    kind: FieldKind.GROUPING,
    resource: "admin.form.convert.grouping",
    conditional: isEntered("convert"),
    opts: [
      {
        path: "$capture.unit",
        resource: "admin.form.unit",
        kind: FieldKind.DROPDOWN,
        opts: ["length", "mass"],
        default: "length",
      },
      { path: "$capture.precision", title: "Decimals", kind: FieldKind.NUMERIC, default: "1" },
      {
        path: "$capture.singleEntry",
        title: "Inches only, without feet",
        kind: FieldKind.BOOLEAN,
        default: false,
        conditional: { left: "$capture.unit", right: ["mass"], op: "not" },
      },
    ],
  },
  {
    path: "measure.grouping",
    kind: FieldKind.GROUPING,
    resource: "admin.form.measure.grouping",
    conditional: isEntered("measure"),
    opts: [{ path: "$capture.base", resource: "admin.form.$capture.base" }],
  },
  {
    path: "$capture.format",
    title: "Format",
    kind: FieldKind.DROPDOWN,
    opts: [["", "hh:mm:ss"], "hh:mm", "mm:ss"],
    conditional: isEntered("time"),
  },
  {
    path: "clock.grouping",
    kind: FieldKind.GROUPING,
    title: "Time of day",
    conditional: isEntered("clock-range", "clock-single"),
    opts: [
      { path: "$capture.confirm", title: "Can be left out", kind: FieldKind.BOOLEAN, default: true },
      { path: "$capture.readonly", title: "Can't be changed", kind: FieldKind.BOOLEAN, default: false },
    ],
  },
  {
    path: "capture.rule.grouping",
    kind: FieldKind.GROUPING,
    resource: "admin.form.capture.rule.grouping",
    conditional: { left: "$capture.rule.setting", right: ["rule"] },
    opts: [
      { ...condition, path: "$capture.rule.text", resource: "admin.form.rule" },
      {
        path: "$capture.rule.action",
        resource: "admin.form.$capture.rule.action",
        kind: FieldKind.DROPDOWN,
        opts: ["hide", "disable", "show"],
        default: "hide",
      },
    ],
  },
  {
    path: "display.rule.grouping",
    kind: FieldKind.GROUPING,
    resource: "admin.form.display.rule.grouping",
    conditional: { left: "$display.rule.setting", right: ["rule"] },
    opts: [
      { ...condition, path: "$display.rule.text", resource: "admin.form.rule" },
      {
        path: "$display.rule.action",
        // Other than for the input, the action is taken where the rule holds.
        title: "Action if true",
        kind: FieldKind.DROPDOWN,
        opts: ["hide", "show"],
        default: "hide",
      },
    ],
  },
  {
    path: "condition.grouping",
    kind: FieldKind.GROUPING,
    title: "Input condition",
    conditional: { left: "$capture.rule.setting", right: ["condition"] },
    opts: [
      {
        path: "$capture.rule.left",
        resource: "admin.form.$capture.rule.left",
        kind: FieldKind.PLUCK,
        opts: { path: "properties", key: ":key", title: "title" },
      },
      {
        path: "$capture.rule.operator",
        title: "Comparison",
        kind: FieldKind.DROPDOWN,
        opts: ["is", "not", "exists", "empty"],
        default: "is",
      },
    ],
  },
  {
    path: "$capture.helperImage",
    resource: "admin.form.$capture.helperImage",
    kind: FieldKind.ATTACHMENT,
    opts: { entity: "tracker" },
    conditional: isEntered("trigger", "not"),
  },
  {
    path: "$capture.rule.right",
    resource: "admin.form.$capture.rule.right",
    kind: FieldKind.CHIPS,
    conditional: { left: "$capture.rule.operator", right: ["is", "not"] },
  },
  {
    path: "$capture.expression",
    resource: "admin.form.$capture.expression",
    kind: FieldKind.CODE,
    conditional: isEntered("compute"),
  },
  {
    path: "$capture.scope",
    resource: "admin.form.$capture.scope",
    kind: FieldKind.JSON,
    default: {},
    config: { height: 120 },
    conditional: isEntered("compute"),
  },
  {
    path: "dynamic.grouping",
    kind: FieldKind.GROUPING,
    title: "Entries that members add themselves",
    conditional: isEntered("dynamic"),
    opts: [
      { path: "$capture.schema.attribute.title", title: "They choose" },
      { path: "$capture.schema.value.title", title: "And enter for it" },
      choice("$capture.schema.value.$capture.as", "admin.form.captureAs", addedKinds, "text"),
      {
        path: "$capture.schema.value.minimum",
        title: "Lowest",
        kind: FieldKind.NUMERIC,
        conditional: isAdded("range"),
      },
      {
        path: "$capture.schema.value.maximum",
        title: "Highest",
        kind: FieldKind.NUMERIC,
        default: "10",
        conditional: isAdded("range"),
      },
      {
        path: "$capture.schema.value.maximum",
        title: "Number of stars",
        kind: FieldKind.NUMERIC,
        default: "5",
        conditional: isAdded("stars"),
      },
      {
        path: "$capture.schema.value.default",
        title: "It begins with",
        kind: FieldKind.NUMERIC,
        conditional: isAdded("number", "range", "stars", "time"),
      },
      { path: "$capture.match", title: "Keys of the entries (a pattern)", default: "-\\d+$" },
      {
        path: "$capture.field",
        title: "End of these keys",
        default: "-\\d+",
        config: { help: String.raw`A second question of this kind needs its own: "-b\d+$" and "-b\d+".` },
      },
    ],
  },
  {
    path: "$capture.schema.attribute.$data.source",
    title: "Choices",
    ...table(["Value", "value"], ["Text", "display"]),
    conditional: isEntered("dynamic"),
  },
  {
    path: "$capture.icons",
    resource: "admin.form.icons",
    kind: FieldKind.CHIPS,
    conditional: isEntered("rating"),
  },
  {
    path: "enum",
    resource: "admin.form.enum",
    kind: FieldKind.CHIPS,
    config: { help: "What members choose from. Press Enter after each." },
    conditional: isEntered("dropdown", "rating", "range", "radio"),
  },
  {
    path: "$data.source",
    title: "Choices",
    ...pairTable("Text", "Value"),
    conditional: isEntered("autocomplete"),
  },
  {
    path: "search.grouping",
    kind: FieldKind.GROUPING,
    title: "Texts of the search",
    conditional: isEntered("autocomplete"),
    opts: [
      { path: "$capture.placeholder", resource: "admin.form.placeholder" },
      { path: "$capture.addCustom", title: "For an entry of one's own" },
    ],
  },
  {
    path: "$data.source",
    title: "Choices",
    kind: FieldKind.TABLE,
    config: { fields: [{ title: "Value", field: "value" }, { title: "Text", field: "display" }, ...look] },
    conditional: isEntered("popup"),
  },
  {
    path: "$capture.auto",
    title: "First choice, by the first rule that holds",
    ...table(["Rule", "rule"], ["Value", "value"]),
    conditional: isEntered("popup"),
  },
  {
    path: "$capture.readonly",
    title: "Can't be changed once it is chosen",
    kind: FieldKind.BOOLEAN,
    default: false,
    conditional: isEntered("popup"),
  },
  {
    path: "$capture.list",
    title: "Choices",
    kind: FieldKind.TABLE,
    config: {
      key: "value",
      keysAt: "enum",
      fields: [{ title: "Text", field: "title" }, ...look, { title: "Stored as", field: "value" }],
    },
    conditional: isEntered("icon-multi"),
  },
  {
    path: "$capture.orient",
    title: "Arrangement",
    kind: FieldKind.DROPDOWN,
    opts: ["tiles", "list"],
    default: "tiles",
    conditional: isEntered("icon-multi"),
  },
  {
    path: "chart.grouping",
    kind: FieldKind.GROUPING,
    title: "Chart",
    conditional: isShown("chart", "chart-header", "chart-footer"),
    opts: [
      { path: "$display.max", resource: "admin.form.maximum", kind: FieldKind.NUMERIC, default: "100" },
      {
        path: "$display.color",
        resource: "admin.module.color",
        kind: FieldKind.DROPDOWN,
        opts: ["redgreen", "greenred", "blue"],
        default: "redgreen",
      },
      {
        path: "$display.show",
        title: "In the middle",
        kind: FieldKind.DROPDOWN,
        opts: ["value", "percentage", "none"],
        default: "value",
      },
    ],
  },
  {
    path: "$display.expression",
    title: 'Calculation ("value * 0.25")',
    conditional: isShown("numeral"),
  },
  {
    path: "otherStuff1",
    kind: FieldKind.GROUPING,
    resource: "admin.form.otherStuff1",
    opts: [
      { path: "$template", resource: "admin.form.template" },
      { path: "$group", resource: "admin.form.$group" },
      {
        path: "default",
        resource: "admin.form.defaultAuto",
        conditional: { ...isEntered("boolean", "check"), op: "not" },
      },
      {
        path: "default",
        resource: "admin.form.defaultAuto",
        kind: FieldKind.DROPDOWN,
        opts: ["", ["true", "Yes"], ["false", "No"]],
        conditional: isEntered("boolean", "check"),
      },
      { path: "$suggested", resource: "admin.form.$suggested" },
    ],
  },
  {
    path: "otherStuff2",
    kind: FieldKind.GROUPING,
    title: "Further settings",
    opts: [
      { path: "$display.format", title: 'Number format ("0,0")' },
      { path: "$display.options", title: "Style classes" },
      { path: "$alias", title: "Also store under" },
    ],
  },
  { path: "$capture.rows", resource: "admin.form.$capture.rows", conditional: isEntered("block") },
  { path: "$ref", resource: "admin.form.$ref" },
  { path: "$comment", resource: "admin.form.comment", kind: FieldKind.BLOCK },
];
