import type { MarkupCellConfig } from "./MarkupCellConfig";

/** What a setting has to be where it is given. */
export type SettingShape = "a text" | "a record" | "a list" | "a list of records";

export type SettingShapes = Readonly<Record<string, SettingShape | undefined>>;

const common: SettingShapes = { title: "a text", display: "a record", options: "a record" };

const isRecord = (value: unknown) => typeof value === "object" && value !== null && !Array.isArray(value);

const tests: Record<SettingShape, (value: unknown) => boolean> = {
  "a text": (value) => typeof value === "string" || typeof value === "number",
  "a record": isRecord,
  "a list": Array.isArray,
  "a list of records": (value) => Array.isArray(value) && value.every(isRecord),
};

export type SettingFault = { setting: string; shape: SettingShape };

/** The first setting of a cell that isn't what its kind can work with. */
export function faultySetting(cell: MarkupCellConfig, shapes: SettingShapes): SettingFault | undefined {
  for (const [setting, shape] of Object.entries({ ...common, ...shapes })) {
    const value = cell[setting];
    if (shape && value !== undefined && value !== null && !tests[shape](value)) return { setting, shape };
  }
}
