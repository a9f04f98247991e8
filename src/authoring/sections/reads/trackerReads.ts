/*
 * Lists which keys of a tracker are read, for the comparison with the fields of the editor's
 * forms. In the records a key is either true, and then needs a field, or carries a text that says
 * why it has none at this place, and then the comparison passes it over. The rows at the end tie
 * the records to a section list and a path, and name under unread the keys that have a field
 * without being marked as read.
 */
import type { CaptureProperty, CaptureSettings } from "../../../dispatch/capture/CaptureProperty";
import type { DisplayProperty } from "../../../dispatch/display/DisplayProperty";
import type { TrackerFormProperty } from "../../../dispatch/form/TrackerFormProperty";
import type { DispatchBlock } from "../../../dispatch/record/DispatchBlock";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import type { FormReads, Read } from "./FormReads";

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
  cardBackground: "stream options",
  header: "stream options",
};

/**
 * A nested setting counts by its first part: "$capture.rule.left" and "$capture.rule.right" both
 * answer to rule.
 */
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
  match: true,
  field: true,
  schema: true,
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

/**
 * One attribute serves the input, the form and the display, so the keys of all three types are
 * joined here.
 */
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

const block: Read<DispatchBlock> = {
  kind: true,
  placeholder: true,
  focus: true,
  id: "made by the editor",
  content: "what members write",
};

/**
 * Picks cardBackground and header by the exact wording of their text. If the wording changes in
 * one place only, this list is empty, and the row for stream options expects nothing but "social".
 */
const streamOptions = Object.entries(trackerOptions).filter(([, where]) => where === "stream options");

/**
 * Three rows look at the same forms under "properties". Without below, a field such as
 * "$capture.unit" counts as "$capture"; with below "$capture." that prefix is cut off and it
 * counts as "unit".
 */
export const trackerReads: readonly FormReads[] = [
  { of: "a tracker", list: "tracker", path: ".", read: { title: true, description: true } },
  { of: "a tracker's options", list: "tracker", path: "$options", read: trackerOptions },
  { of: "the blocks of a new entry", list: "tracker", path: "$options.blocks", read: block },
  {
    of: "a tracker's attribute",
    list: "tracker",
    path: "properties",
    read: property,
    // For other admins.
    unread: ["$comment"],
  },
  {
    of: "how a value is entered",
    list: "tracker",
    path: "properties",
    below: "$capture.",
    read: capture,
    // Of computed and of converted values, which only the display reads.
    unread: ["expression", "scope", "precision"],
  },
  { of: "how a value is shown", list: "tracker", path: "properties", below: "$display.", read: display },
  {
    of: "a tracker's stream options",
    list: "trackerStreamOptions",
    path: "$options",
    read: Object.fromEntries(streamOptions.map(([key]) => [key, true])),
    // For the platform.
    unread: ["social"],
  },
];
