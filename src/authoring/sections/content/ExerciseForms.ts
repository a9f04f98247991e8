/*
 * Declares, as plain data, the fields and summary blocks for editing exercises, warm-ups and
 * stretches. The constants at the top are pieces that the exported object puts together, so a
 * change to one of them reaches each list that uses it. The summary reads what the forms write:
 * its profile table names the paths of the profile lists, and its pictures come from the preview
 * image of the image list. A path that is renamed in a form must therefore be renamed in the
 * summary too. The check by "satisfies" keeps the exact keys and types, so sections can refer to
 * each list by name.
 */
import type { TextId } from "../../../locales/TextId";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { BuilderSummary } from "../BuilderSection";
import { choice } from "../choice";
import { half } from "../fieldWidths";
import { tracker } from "../trackerFields";
import { countUnits, maxField, restTypeField } from "./countChoices";

/**
 * Both "linkedDown" and "linkedUp" spread this, so the two pickers offer the same kinds of
 * entries. It holds no path or label, and thus can't overwrite those of the field it is spread
 * into. The config object itself is shared by both and must not be changed in place.
 */
const exercises: Pick<FieldSpec, "kind" | "config"> = {
  kind: FieldKind.LAYOUTS,
  config: { ...half, mode: "multi", property: "handle", builders: ["exercise", "stretch", "warmup"] },
};

/**
 * Opens both profile lists. Its default is the same word as the default of the "profile" field in
 * contentFields, by which a workout names a profile: change one without the other and the two
 * defaults no longer match.
 */
const level: FieldSpec = { path: "level", resource: "admin.form.level", default: "default" };
/**
 * Stands in the "countHighLow" group of both profile lists. The summary reads "low" straight from
 * a profile, so the path of the group is no part of where the value lies.
 */
const low: FieldSpec = { path: "low", resource: "admin.form.instance.low" };
/**
 * Shares one column of the summary with "low" and "max". The pre and post profiles have no field
 * for "max", so their form gives that column two values at most.
 */
const high: FieldSpec = { path: "high", resource: "admin.form.instance.high" };

/**
 * The path is taken from the entry that the field stands in. In the slideshow it is ".", because
 * there each element of the list is the picture itself and not an object that holds one under a
 * key.
 */
const picture = (path: string, resource: TextId): FieldSpec => ({
  path,
  resource,
  kind: FieldKind.ATTACHMENT,
});

/**
 * The fields of one piece of advice. Their paths start at the row, so "title", "body" and "image"
 * here are apart from the exercise's own texts and pictures of the same names.
 */
const advice: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "body", resource: "admin.form.programBody", kind: FieldKind.RICH_TEXT, config: { height: 150 } },
  picture("image", "admin.form.image"),
];

/**
 * Good, bad and poor forms differ only in path and label; their rows have the same fields, so a
 * new field in the advice appears in all three lists. Each call returns a new object, which lets
 * the list for older documents add its condition without affecting the others.
 */
const adviceList = (path: string, resource: TextId): FieldSpec => ({
  path,
  resource,
  kind: FieldKind.FIELD_LIST,
  opts: advice,
  config: { itemLabel: "Add advice" },
});

/**
 * Paths in the first block start at the document, those in the table and the pictures at one
 * element of "profiles" or "images". A list of paths fills a single column: a profile with low 8,
 * high 12 and max "none" shows these three values beside each other under "Low / High / Max".
 */
const exerciseSummary: readonly BuilderSummary[] = [
  {
    show: "rows",
    data: [
      { path: "task.en.title", title: "Exercise (english)" },
      { path: "task.ja.title", title: "Exercise (japanese)" },
      { path: "entry.kind", title: "Kind" },
    ],
  },
  {
    show: "table",
    title: "admin.form.profiles",
    rows: "profiles",
    data: [
      { path: "level", title: "Profile name" },
      { path: "sets", title: "Sets" },
      { path: "countUnit", title: "Count by" },
      { path: ["low", "high", "max"], title: "Low / High / Max" },
      { path: ["restType", "rest"], title: "Rest" },
    ],
  },
  {
    show: "images",
    rows: "images",
    data: [{ path: "previewImage.url", style: { width: "250px", height: "250px" }, className: "border" }],
  },
];

/** An exercise, a warm-up or a stretch: what it is good for, how much of it is done, its texts and pictures. */
export const ExerciseForms = {
  advice,
  exerciseSummary,

  exerciseForm: [
    choice("kind", "admin.form.kind", [
      "full-body",
      "abs",
      "legs",
      "back",
      "chest",
      "biceps",
      "triceps",
      "shoulders",
      "cardio",
    ]),
    { path: "linkedDown", resource: "admin.form.linkedDown", ...exercises },
    { path: "linkedUp", title: "More difficult", ...exercises },
    {
      path: "linkedUp",
      title: "Easier and harder ones",
      kind: FieldKind.HELP,
      config: { help: "For those who write workouts; members don't see them." },
    },
    tracker("tracker", "Optional tracker override"),
    {
      path: "tracker",
      title: "What is written down",
      kind: FieldKind.HELP,
      config: { help: "Workouts are written down with the tracker of their task, whatever stands here." },
    },
  ],

  profileList: [
    level,
    {
      path: "countHighLow",
      resource: "admin.form.counts",
      kind: FieldKind.GROUPING,
      opts: [{ path: "sets", resource: "admin.form.instance.sets" }, low, high],
    },
    {
      path: "groupingCounts",
      resource: "admin.form.groupingCounts",
      kind: FieldKind.GROUPING,
      opts: [choice("countUnit", "admin.form.time.countUnit", countUnits), maxField("none")],
    },
    {
      path: "restingCounts",
      resource: "admin.form.restingCounts",
      kind: FieldKind.GROUPING,
      opts: [
        restTypeField("seconds"),
        {
          path: "rest",
          resource: "admin.form.time.rest",
          conditional: { left: "restType", right: ["seconds"] },
        },
        { path: "prepTime", resource: "admin.form.time.prep" },
      ],
    },
  ],

  prePostProfileList: [
    level,
    {
      path: "countHighLow",
      resource: "admin.form.counts",
      kind: FieldKind.GROUPING,
      opts: [
        low,
        high,
        choice("countUnit", "admin.form.time.countUnit", ["seconds", "breaths", "reps"]),
        restTypeField(),
      ],
    },
  ],

  exerciseList: [
    { path: "title", resource: "admin.form.title" },
    {
      path: "introduction",
      resource: "admin.form.maintenance.introduction",
      kind: FieldKind.BLOCK,
      config: { rows: 3, maxRows: 6 },
    },
    { path: "body", resource: "admin.form.programBody", kind: FieldKind.RICH_TEXT },
    { path: "equipment", resource: "admin.form.equipment", kind: FieldKind.CHIPS },
    adviceList("goodForms", "admin.form.goodForms"),
    adviceList("badForms", "admin.form.badForms"),
    // Older documents have the same list under another name; members see both.
    {
      ...adviceList("poorForms", "admin.form.badForms"),
      conditional: { left: "poorForms", op: "exists" },
    },
  ],

  imageList: [
    { path: "lang", title: "Language", default: "en", config: half },
    { path: "model", resource: "admin.form.exercise.model", config: half },
    picture("previewImage", "admin.form.preview"),
    picture("image", "admin.form.mainImage"),
    {
      path: "slideshow",
      resource: "admin.form.slideshow",
      kind: FieldKind.FIELD_LIST,
      opts: [picture(".", "admin.form.slideshowFrame")],
      config: { itemLabel: "Add new image" },
    },
  ],
} satisfies Record<string, readonly FieldSpec[] | readonly BuilderSummary[]>;
