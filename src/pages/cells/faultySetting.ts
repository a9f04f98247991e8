import { getPath } from "../../core/support/paths";
import type { MarkupCellConfig } from "./MarkupCellConfig";

const isRecord = (value: unknown) => typeof value === "object" && value !== null && !Array.isArray(value);

const tests = {
  "a text": (value: unknown) => typeof value === "string" || typeof value === "number",
  "a record": isRecord,
  "a list": Array.isArray,
  "a list of records": (value: unknown) => Array.isArray(value) && value.every(isRecord),
};

/** What a setting has to be where it is given. */
export type SettingShape = keyof typeof tests;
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
    if (shape && value !== undefined && !tests[shape](value)) return { setting, shape };
  }
}
