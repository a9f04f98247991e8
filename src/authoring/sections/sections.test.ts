import { describe, expect, test } from "vitest";
import type {
  ProgramBaseDocument,
  ProgramDayEntry,
  ProgramStatRow,
  ProgramTaskItem,
  ProgramVariant,
} from "../../core/programs/ProgramPlan";
import type { CaptureProperty, CaptureSettings } from "../../dispatch/capture/CaptureProperty";
import type { DisplayProperty } from "../../dispatch/display/DisplayProperty";
import type { TrackerFormProperty } from "../../dispatch/form/TrackerFormProperty";
import type { TrackerOptions } from "../../dispatch/trackers/TrackerOptions";
import en from "../../locales/en.json";
import type { CatalogRule } from "../../programs/tickets/catalogRule";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import { AdminEditorSectionRegistry } from "./AdminEditorSectionRegistry";
import type { BuilderSection } from "./BuilderSection";

const sectionLists = await Promise.all(
  Object.entries(AdminEditorSectionRegistry).map(async ([name, load]) => {
    const sections: readonly BuilderSection[] = (await load()).default;
    return [name, sections] as const;
  }),
);

const nested = ({ opts }: FieldSpec) => (Array.isArray(opts) ? opts : []).filter((each) => each?.path);

function fieldsOf(form: readonly FieldSpec[] = []): FieldSpec[] {
  return form.flatMap((field) => (field.kind === FieldKind.GROUPING ? fieldsOf(nested(field)) : [field]));
}

const formAt = (list: string, path: string) => {
  const sections = sectionLists.find(([name]) => name === list)![1];
  return sections.flatMap(
    (section) => (section.path === path && "form" in section ? section.form : []) ?? [],
  );
};

/** The keys below a path that a form has fields for. */
const keysSet = (form: readonly FieldSpec[], below = "") => {
  const paths = fieldsOf(form).map(({ path }) => path);
  const keys = paths
    .filter((path) => path.startsWith(below))
    .map((path) => path.slice(below.length).split(".")[0]!);
  return new Set(keys);
};

test.each(sectionLists)("all texts of %s are in the catalogue", (_name, sections) => {
  const specsOf = (form: readonly FieldSpec[]): FieldSpec[] =>
    form.flatMap((field) => [field, ...specsOf(nested(field))]);
  const forms = sections.flatMap((section) => [
    section,
    ...("form" in section ? specsOf(section.form ?? []) : []),
    ...("children" in section ? specsOf(section.children?.form ?? []) : []),
  ]);
  const ids = forms.flatMap(({ resource }) => resource ?? []);
  expect(ids.filter((id) => !(id in en))).toEqual([]);
  expect(forms.filter(({ resource, title }) => !resource && !title)).toEqual([]);
});

/** A key that members' screens read; where no field has its name, why. */
type Read<Of> = Record<keyof Of & string, true | string>;

const trackerOptions: Read<TrackerOptions> = {
  description: true,
  showTitle: true,
  body: true,
  fetchData: true,
  dateConfig: true,
  dateConfigDetail: true,
  emptyValues: true,
  security: true,
  trackerSelection: true,
  swimlaneSelection: true,
  swimlaneApply: true,
  userDirectory: true,
  userQuery: true,
  userCondition: true,
  requireResponse: true,
  requireResponseApply: true,
  requireResponseTracker: true,
  displayLayout: true,
  entryLayout: true,
  welcomeLayout: true,
  participants: true,
  linkedDispatch: true,
  edit: true,
  toolbar: true,
  trackers: true,
  swimlanes: true,
  groupConfig: true,
  metricBorder: true,
  blocks: "a section of its own",
  social: "stream options",
  cardBackground: "stream options",
  header: "stream options",
};

const capture: Read<CaptureSettings> = {
  as: true,
  rule: true,
  rows: true,
  label: true,
  base: true,
  placeholder: true,
  addCustom: true,
  auto: true,
  readonly: true,
  input: true,
  marks: true,
  markFormat: true,
  markLabel: true,
  default: true,
  icons: true,
  list: true,
  orient: true,
  trigger: true,
  attachmentCount: true,
  wiki: true,
  helperImage: true,
  searchOptions: true,
  unit: true,
  singleEntry: true,
  format: true,
  autoStart: true,
  confirm: true,
  match: "only of the kind dynamic, which is written by programs",
  field: "as match",
  schema: "as match",
};

const display: Read<NonNullable<DisplayProperty["$display"]>> = {
  as: true,
  options: true,
  rule: true,
  expression: true,
  format: true,
  max: true,
  color: true,
  show: true,
};

const property: Read<CaptureProperty & TrackerFormProperty & DisplayProperty> = {
  title: true,
  description: true,
  default: true,
  enum: true,
  minimum: true,
  maximum: true,
  multipleOf: true,
  $alias: true,
  $suggested: true,
  $data: true,
  $capture: true,
  $display: true,
  $group: true,
  $ref: true,
  $template: true,
  $api: "the property's own key",
  type: "comes with the template",
};

const variant: Read<ProgramVariant> = {
  handle: true,
  description: true,
  kind: true,
  rule: true,
  filter: true,
  dateMatch: true,
  lock: true,
  action: true,
  tracker: true,
  values: true,
  actionId: true,
  maintenance: true,
  useDate: true,
  title: "no screen shows it",
};

const day: Read<ProgramDayEntry> = {
  id: true,
  title: true,
  single: true,
  grouped: true,
  singleTitle: true,
  groupTitle: true,
  cardImage: true,
  gradientStart: true,
  gradientEnd: true,
  cardColor: true,
};

const task: Read<ProgramTaskItem> = {
  variant: true,
  title: true,
  subtitle: true,
  taskImage: true,
  taskIcon: true,
  taskIconComplete: true,
  count: true,
  cronMask: true,
};

const stat: Read<ProgramStatRow> = {
  icon: true,
  title: true,
  trackers: true,
  tracker: true,
  format: true,
  progress: true,
  expression: true,
};

const program: Read<NonNullable<ProgramBaseDocument["program"]>> = {
  title: true,
  lock: true,
  lockFor: true,
  dashboard: true,
};

const series: Read<NonNullable<ProgramBaseDocument["options"]>> = { mode: true, cards: true, dispatch: true };

const rule: Read<CatalogRule> = {
  name: true,
  rule: true,
  show: true,
  dates: true,
  join: true,
  text: true,
  noUpcoming: true,
};

describe("what members' screens read can be set, and what can be set is read", () => {
  const attribute = formAt("tracker", "properties");
  const days = formAt("programKinds", "days");
  const tasksOf = (path: string) => nested(days.find((field) => field.path === path)!);
  test.each([
    {
      of: "a program's tasks",
      read: variant,
      set: keysSet(formAt("programKinds", "variants")),
      // All questions of a program are asked together.
      unread: ["dataSource"],
    },
    { of: "a program's day", read: day, set: keysSet(days), unread: [] },
    {
      of: "a day's tasks",
      read: task,
      set: keysSet([...tasksOf("single"), ...tasksOf("grouped")]),
      unread: [],
    },
    { of: "a program's numbers", read: stat, set: keysSet(formAt("programKinds", "stats")), unread: [] },
    {
      of: "a program",
      read: program,
      set: keysSet(formAt("programKinds", "program")),
      // Shown only where an older document has them.
      unread: ["marker", "markupMarker"],
    },
    { of: "a daily series", read: series, set: keysSet(formAt("programKinds", "options")), unread: [] },
    { of: "the catalogue", read: rule, set: keysSet(formAt("programCatalog", "rules")), unread: [] },
    {
      of: "a tracker's options",
      read: trackerOptions,
      set: keysSet(formAt("tracker", "$options")),
      unread: [],
    },
    {
      of: "a tracker's attribute",
      read: property,
      set: keysSet(attribute),
      // For other admins.
      unread: ["$comment"],
    },
    {
      of: "how a value is entered",
      read: capture,
      set: keysSet(attribute, "$capture."),
      // Of computed and of converted values, which only the display reads.
      unread: ["expression", "scope", "precision"],
    },
    { of: "how a value is shown", read: display, set: keysSet(attribute, "$display."), unread: [] },
  ])("$of", ({ read, set, unread }) => {
    const needed = Object.entries(read).flatMap(([key, where]) => (where === true ? key : []));
    expect([...set].sort()).toEqual([...needed, ...unread].sort());
  });

  test("a tracker's stream options", () => {
    const set = keysSet(formAt("trackerStreamOptions", "$options"));
    const needed = Object.entries(trackerOptions).filter(([, where]) => where === "stream options");
    expect([...set].sort()).toEqual(needed.map(([key]) => key).sort());
  });
});
