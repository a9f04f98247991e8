/*
 * Describes which parts of a tracker's schema are read and as what, so that forms and cards can
 * rely on their types. `Tracker` passes the parsed schema text through the last shape below, which
 * hands each property and the options to shapes of their own. Choices are also completed on the
 * way, so that label and value are both filled in where one of them is given.
 */
import {
  anything,
  listOf,
  mapOf,
  number,
  record,
  type Shape,
  text,
} from "../../core/support/documents/documentShape";
import { isMissing } from "../../core/support/documents/isMissing";
import { isRecord } from "../../core/support/documents/isRecord";
import { withoutNulls } from "../../core/support/documents/withoutNulls";
import type { TrackerSchema } from "./TrackerSchema";

const rule = record({ setting: text, text, action: text, left: text, operator: text, op: text });

/** A pair, or a record. Admins fill in what members see or what is stored, and each stands for the other. */
const choice: Shape<unknown> = (given) => {
  if (Array.isArray(given)) {
    const [label, value, ...others] = given;
    // The label becomes text while the value keeps its type: [3] turns into ["3", 3]. Further
    // members of the pair stay behind them.
    return [String((isMissing(label) ? value : label) ?? ""), isMissing(value) ? label : value, ...others];
  }
  // A plain text or number passes unchanged.
  if (!isRecord(given)) return given;
  const { display, value } = given;
  // Only an undefined value takes the display, but an empty display also takes the value: {
  // display: "", value: 2 } gets the display "2", and { value: 0 } gets "0".
  return { ...given, value: value === undefined ? display : value, display: display || String(value ?? "") };
};

const property: Shape<object> = record({
  title: text,
  description: text,
  enum: listOf(anything),
  minimum: number,
  maximum: number,
  multipleOf: number,
  $alias: text,
  $group: text,
  $ref: text,
  $template: text,
  $data: record({ source: listOf(choice) }),
  $display: record({ as: text, options: text, rule, format: text, color: text, show: text }),
  $capture: record({
    as: text,
    rule,
    rows: number,
    label: text,
    base: text,
    placeholder: text,
    addCustom: text,
    auto: listOf(record({ rule: text })),
    input: text,
    markFormat: text,
    markLabel: text,
    icons: listOf(text),
    list: mapOf(record({ icon: text, color: text, title: text })),
    orient: text,
    trigger: text,
    attachmentCount: number,
    wiki: text,
    helperImage: record({ url: text }),
    searchOptions: record({}),
    unit: text,
    match: text,
    field: text,
    format: text,
    schema: record({ attribute: inner, value: inner }),
  }),
});

/** The entries that a "dynamic" property grows are described by properties of their own. */
function inner(value: unknown, place: string): object | undefined {
  // A function declaration is hoisted, so the property shape above can name it while that shape is
  // still being built. The shape itself is looked up only when a value is read, which lets
  // properties nest.
  return property(value, place);
}

const layout = record({ id: text, condition: text });

const options: Shape<object> = record({
  description: text,
  displayLayout: layout,
  entryLayout: layout,
  welcomeLayout: layout,
  groupConfig: listOf(record({ group: text, complete: text })),
  trackers: listOf(text),
  swimlanes: listOf(text),
  dateConfigDetail: listOf(text),
  blocks: listOf(record({})),
  security: record({ setting: text, min: text, max: text }),
  participants: record({ setting: text, rule: text }),
  linkedDispatch: record({ action: text, message: text }),
  metricBorder: text,
  cardBackground: text,
});

/** What the forms and cards of entries expect of a tracker's schema. */
export const trackerSchemaShape = record({
  title: text,
  description: text,
  properties: mapOf(property),
  // The options go through withoutNulls before their shape reads them; the place is handed on
  // unchanged.
  $options: (value, place) => options(withoutNulls(value), place),
}) as Shape<TrackerSchema>;
