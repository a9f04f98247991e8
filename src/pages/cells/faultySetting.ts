import { isRecord } from "../../core/support/documents/isRecord";
import { getPath } from "../../core/support/documents/paths";
import { uuidRegex } from "../../core/support/records/ids";
import { asText } from "../../ui/forms/text/asText";
import type { LayoutDataSource } from "../LayoutDocument";
import type { MarkupCellConfig } from "./MarkupCellConfig";

const trackerId = new RegExp(`^${uuidRegex.source}$`);

/** Whether somebody can be charged for it. */
export const hasPrice = ({ amount }: { amount?: unknown }): boolean =>
  Number(amount) > 0 && Number.isFinite(Number(amount));

/** The phone's store knows its products by their ids. */
export const isInStore = (product: { id?: unknown; amount?: unknown }): boolean =>
  Boolean(product.id) && hasPrice(product);

const rowTests = {
  "a list of records, each with an amount above 0": hasPrice,
  "a list of records, each with an id and an amount above 0": isInStore,
  "a list of records, each with an attribute": ({ source }: { source?: unknown }) => Boolean(source),
};

const tests = {
  "a text": (value: unknown) => typeof value === "string" || typeof value === "number",
  "a record": isRecord,
  "a list": Array.isArray,
  "a list of records": (value: unknown) => Array.isArray(value) && value.every(isRecord),
  "a currency, such as “usd”": (value: unknown) => /^[a-z]{3}$/i.test(String(value)),
  "the id of a tracker": (value: unknown) => trackerId.test(String(value)),
};

/** What a setting has to be where it is given. */
type SettingShape = keyof typeof tests;
type RowShape = keyof typeof rowTests;
export type SettingShapes<Settings = Record<string, unknown>> = {
  readonly [Name in keyof Settings | `${keyof Settings & string}.${string}`]?: SettingShape;
};

export type SettingFault = {
  setting: string;
  /** What is missing besides it, so that one visit to the form is enough. */
  others?: readonly string[];
  /** What it has to be. Without one, the setting is missing. */
  shape?: SettingShape | RowShape | "a condition, such as “user is admin”";
  /** The page has no data source of this name. */
  source?: string;
  /** Members see the rest of the cell all the same. */
  showsRest?: boolean;
};

const common: SettingShapes = {
  title: "a text",
  display: "a record",
  options: "a record",
  "options.title": "a record",
  "options.links": "a record",
};

/** Of several in a list one is enough. */
type Needs = readonly (string | readonly string[])[];

/** What a kind's settings have to be, and which of them it can't work without. */
export type CellNeeds = {
  shapes: SettingShapes;
  needs: Needs | ((cell: MarkupCellConfig) => Needs);
  /**
   * Without them members see the rest, as a schedule's tabs; where settings are named, only if one of them is given, as
   * the title of a table. Cells of other kinds stay away.
   */
  showsRest?: true | readonly string[];
  /** What each row of a list has to be. Members see the others. */
  rows?: { setting: string; shape: RowShape };
  /**
   * It asks for money for such `products`. What it can't charge for is told to admins and kept from buyers, who could do
   * nothing about it.
   */
  sells?: RowShape;
};

/** What the cells of a page can read. */
export type PageSources = { dataSources?: readonly LayoutDataSource[] };

/** The dispatches that the screen around a page gives it. */
export const givenSource = "$store";

const isEmpty = (value: unknown): boolean =>
  !value || (typeof value === "object" && Object.values(value).every(isEmpty));

const lacks = (cell: MarkupCellConfig, setting: string) => isEmpty(getPath(cell, setting));

/** The first setting of a cell that its kind can't work with, or without. */
export function faultySetting(
  cell: MarkupCellConfig,
  {
    shapes,
    needs: given,
    showsRest: rest = [],
    sells,
    rows = sells && { setting: "products", shape: sells },
  }: CellNeeds,
  { dataSources = [] }: PageSources,
): SettingFault | undefined {
  const misshapen = misshapenSetting(cell, shapes);
  if (misshapen) return misshapen;

  const showsRest = rest === true || !rest.every((setting) => lacks(cell, setting));
  const needs = typeof given === "function" ? given(cell) : given;
  const [missing, ...others] = needs
    .map((need) => [need].flat())
    .filter((need) => need.every((each) => lacks(cell, each)))
    .map(([first]) => (first === "connect" && dataSources.length === 0 ? "connect.source" : first!));
  if (missing) return { setting: missing, others, showsRest };

  const known = new Set([givenSource, ...dataSources.map((source) => asText(source?.id))]);
  const sources = shapes.connect ? sourcesOf(cell) : [];
  const lost = sources.filter((source) => !source || !known.has(source));
  if (lost.length === 0) return rows && unusableRows(cell, rows);
  return {
    setting: "connect.source",
    source: lost[0],
    showsRest: showsRest || lost.length < sources.length,
  };
}

function unusableRows(
  cell: MarkupCellConfig,
  { setting, shape }: NonNullable<CellNeeds["rows"]>,
): SettingFault | undefined {
  const rows = (getPath(cell, setting) ?? []) as readonly object[];
  if (rows.every(rowTests[shape])) return undefined;
  return { setting, shape, showsRest: rows.some(rowTests[shape]) };
}

const sourcesOf = ({ connect }: MarkupCellConfig): string[] =>
  [connect ?? []].flat().map((connection) => asText(getPath(connection, "source")));

function misshapenSetting(cell: MarkupCellConfig, shapes: SettingShapes): SettingFault | undefined {
  for (const [setting, shape] of Object.entries({ ...common, ...shapes })) {
    const value = getPath(cell, setting) ?? undefined;
    if (shape && value !== undefined && !tests[shape](value)) return { setting, shape };
  }
  return undefined;
}
