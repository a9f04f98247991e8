import { isRecord } from "../../core/support/isRecord";
import { getPath } from "../../core/support/paths";
import { Util } from "../../core/support/Util";
import type { MarkupCellConfig } from "./MarkupCellConfig";

const trackerId = new RegExp(`^${Util.uuidRegex.source}$`);
const isAmount = (value: unknown) => Number(value) > 0 && Number.isFinite(Number(value));

const tests = {
  "a text": (value: unknown) => typeof value === "string" || typeof value === "number",
  "a record": isRecord,
  "a list": Array.isArray,
  "a list of records": (value: unknown) => Array.isArray(value) && value.every(isRecord),
  "a list of records, each with an amount above 0": (value: unknown) =>
    Array.isArray(value) && value.every((item) => isRecord(item) && isAmount(item.amount)),
  "the id of a tracker": (value: unknown) => trackerId.test(String(value)),
  "the payment service's publishable key": (value: unknown) => typeof value === "string" && value !== "",
};

/** What a setting has to be where it is given. */
type SettingShape = keyof typeof tests;
/** Those that have to be given. */
const required: readonly SettingShape[] = ["the id of a tracker", "the payment service's publishable key"];
export type SettingShapes<Settings = Record<string, unknown>> = {
  readonly [Name in keyof Settings | `${keyof Settings & string}.${string}`]?: SettingShape;
};
export type SettingFault = { setting: string; shape: SettingShape };

const common: SettingShapes = {
  title: "a text",
  display: "a record",
  options: "a record",
  "options.title": "a record",
  "options.links": "a record",
};

/** The first setting of a cell that its kind can't work with. */
export function faultySetting(cell: MarkupCellConfig, shapes: SettingShapes): SettingFault | undefined {
  for (const [setting, shape] of Object.entries({ ...common, ...shapes })) {
    const value = getPath(cell, setting) ?? undefined;
    if (!shape || (value === undefined && !required.includes(shape))) continue;
    if (!tests[shape](value)) return { setting, shape };
  }
}
