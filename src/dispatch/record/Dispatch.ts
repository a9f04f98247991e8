import { TransportModel } from "../../core/server/TransportModel";
import { type Dayjs, dayjs, dayOf } from "../../core/support/dates/dates";
import { safeParse } from "../../core/support/documents/safeParse";
import { withoutNulls } from "../../core/support/documents/withoutNulls";
import { ChartCompute } from "../../expressions/charts/ChartCompute";
import { DisplayTransform } from "../../expressions/templates/DisplayTransform";
import { numberText } from "../../expressions/templates/shownNumber";
import { TemplateRenderer } from "../../expressions/templates/TemplateRenderer";
import { Tracker } from "../trackers/Tracker";
import type { TrackerOptions } from "../trackers/TrackerOptions";
import type { TrackerProperty } from "../trackers/TrackerSchema";
import { ContentBlocks } from "./ContentBlocks";
import type { DispatchBlock } from "./DispatchBlock";
import type { DispatchEntry } from "./dispatchEntry";

export type DispatchValues = Record<string, unknown>;

/** What the create and update mutations take, beside any field that the caller put on the record. */
export type DispatchTransport = Omit<
  Partial<DispatchEntry>,
  "attachments" | "startTime" | "endTime" | "comments" | "actions"
> & {
  attachments?: string[];
  startTime?: string | null;
  endTime?: string | null;
  header?: string;
  /** The dispatch whose task this one is the response to. Kept on the device. */
  respondsTo?: string;
  [field: string]: unknown;
};

type TimeLike = Dayjs | Date | string | number;

/** Made on this device, or given in another form. */
const notSent = [
  "values",
  "display",
  "startTime",
  "endTime",
  "attachments",
  "materializedBlocks",
  "features",
  "tracker",
  "materializedLabels",
  "readAt",
];

/**
 * The platform's universal record: a post, a task or a tracker entry of one user or one swimlane, on one day.
 * The fields that the server sends are those of `DispatchEntry`; one that was never saved has no `id`.
 */
// biome-ignore lint/suspicious/noUnsafeDeclarationMerging: all fields of the interface below may be missing
export class Dispatch extends TransportModel {
  /** The dispatch's day, "YYYY-MM-DD". */
  when: string = dayOf(new Date());
  orgId?: string;
  /** Title line, made on saving. */
  header?: string;
  taskStatus?: string | null;

  /** What was done to it until then stands in it: milliseconds since 1970. */
  readAt?: number;

  /** What `data` holds, and under "expression" the result of `displayExpression`. */
  values?: DispatchValues;
  /** The display line that `displayFormat` gives for the values. */
  materializedDisplay?: string;
  materializedBlocks?: DispatchBlock[];
  materializedLabels?: { labelId: string }[];
  _trackerConfig?: TrackerOptions;

  static override fromTransport<T extends object>(this: new () => T, transport: object | object[]): T {
    const record = TransportModel.attach(new this(), transport);
    deriveViews(record as Dispatch);
    return record;
  }

  /** The variables of the create and update mutations; of its own result it makes the same again. */
  static toTransport(dispatch: Partial<Dispatch> | DispatchTransport): DispatchTransport {
    const { values, materializedBlocks: blocks } = dispatch as Partial<Dispatch>;
    const { attachments, startTime, endTime, when } = dispatch;
    const transport: DispatchTransport = Object.fromEntries(
      Object.entries(dispatch).filter(([field]) => !notSent.includes(field)),
    );
    // A half-typed time is none, and must not keep the rest from being saved.
    const onDay = (time: string) => {
      const moved = Dispatch.matchDate(time, when ?? new Date());
      return moved.isValid() ? moved.toISOString() : undefined;
    };
    // A change takes a time away by naming none.
    if (startTime !== undefined) transport.startTime = startTime && onDay(startTime);
    if (endTime !== undefined) transport.endTime = endTime && onDay(endTime);
    if (values) {
      // What was worked out is none of what people entered.
      const { expression: _result, ...entered } = values;
      transport.data = JSON.stringify(dispatch.displayExpression ? entered : values);
    }
    if (attachments) {
      transport.attachments = attachments.map((it) => (typeof it === "string" ? it : (it.id ?? "")));
    }
    if (blocks) {
      transport.body = blocks
        .filter((block) => ContentBlocks.isPlainText(block) && !ContentBlocks.isBlank(block))
        .map(({ content }) => content)
        .join("\r\n");
      transport.blocks = JSON.stringify(blocks);
    }
    return transport;
  }

  /** Reads "id,…|id,…". */
  static parseLabels(text: string): { labelId: string }[] {
    return text.split("|").map((label) => ({ labelId: label.split(",")[0]! }));
  }

  static parseFormat(format: string | null | undefined, dispatch: Partial<Dispatch>): string | undefined {
    return TemplateRenderer.run(format, { id: dispatch.userId }, dispatch.values);
  }

  /** Completes a record that `fromTransport` didn't make, so that its display line can be shown. */
  static materialize(dispatch: Partial<Dispatch>): void {
    if (dispatch.materializedDisplay || !dispatch.displayFormat) return;
    dispatch.values ??= readRecord(dispatch.data) ?? {};
    deriveDisplay(dispatch);
  }

  /** The configuration holds them by themselves or, as a tracker's schema does, under "$options". */
  static trackerOptions(dispatch: Partial<Dispatch>): TrackerOptions | undefined {
    if (!dispatch._trackerConfig) {
      const config = readRecord(dispatch.trackerConfig);
      dispatch._trackerConfig = withoutNulls((config?.$options as TrackerOptions | undefined) ?? config);
    }
    return dispatch._trackerConfig;
  }

  /** The texts of the tracker's computed values, by property. */
  static processComputes(values: DispatchValues, tracker: Tracker): Record<string, string> {
    return Object.fromEntries(
      Object.entries(tracker.schema.properties)
        .filter(([, property]) => Tracker.getAttr("captureAs", property) === "compute")
        .map(([key, property]) => [key, Dispatch.computeValue(values, property)]),
    );
  }

  static computeValue(values: DispatchValues, property: TrackerProperty): string {
    const standards = Tracker.getAttr("captureScope", property) as DispatchValues;
    const expression = Tracker.getAttr("captureExpression", property) as string | string[];
    const result = ChartCompute.compileAndCompute(expression, { values: { ...standards, ...values } });
    return Dispatch.formatValueAsNumber(result, property);
  }

  static formatValueAsNumber(value: unknown, property: TrackerProperty): string {
    return numberText(value, String(Tracker.getAttr("displayFormat", property)));
  }

  /** Fills the placeholders of "{numeral:0.0} kg" with the value. A template without braces is one format. */
  static formatValue(value: unknown, template: string): unknown {
    const placeholder = /\{[^}]*\}/g;
    if (!template.match(placeholder)) return DisplayTransform.applyFormat(template, value);
    return template.replace(placeholder, (format) =>
      String(DisplayTransform.applyFormat(format, value) ?? ""),
    );
  }

  /** The time of day of `time` on the calendar day of `day`, in whole seconds: some servers keep no others. */
  static matchDate(time: TimeLike | null | undefined, day: TimeLike): Dayjs {
    const clock = dayjs(time ?? undefined);
    const date = dayjs(day);
    // When summer time ends, an hour comes twice, and only the moment tells which is meant.
    if (clock.isSame(date, "day")) return dayjs(Math.floor(clock.valueOf() / 1000) * 1000);
    return dayjs(
      new Date(date.year(), date.month(), date.date(), clock.hour(), clock.minute(), clock.second()),
    );
  }
}

export interface Dispatch extends Partial<Omit<DispatchEntry, "when">> {}

/** Each text is read by itself: one that an org or an old client got wrong leaves the others whole. */
function deriveViews(dispatch: Dispatch): void {
  if (dispatch.data) dispatch.values = readRecord(dispatch.data);
  deriveDisplay(dispatch);
  if (dispatch.blocks) dispatch.materializedBlocks = readList(dispatch.blocks);
  if (dispatch.labels) dispatch.materializedLabels = Dispatch.parseLabels(dispatch.labels);
}

function deriveDisplay(dispatch: Partial<Dispatch>): void {
  const { displayExpression, displayFormat } = dispatch;
  if (displayExpression) {
    const values = dispatch.values ?? {};
    values.expression = ChartCompute.compileAndCompute(displayExpression, { values });
    dispatch.values = values;
  }
  if (displayFormat) dispatch.materializedDisplay = Dispatch.parseFormat(displayFormat, dispatch);
}

function readRecord(text: string | null | undefined): Record<string, unknown> | undefined {
  const record = safeParse(text);
  return typeof record === "object" && record && !Array.isArray(record) ? record : undefined;
}

function readList(text: string): DispatchBlock[] | undefined {
  const list = safeParse(text);
  return Array.isArray(list) ? list : undefined;
}
