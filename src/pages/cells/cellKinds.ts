import type { ComponentType } from "react";
import { type FetchablePart, fetchable } from "../../ui/components/fetchable";
import { retriable } from "../../ui/components/retriable";
import type { CellProps } from "./CellProps";
import type { SettingShape } from "./faultySetting";
import type { MarkupCellConfig } from "./MarkupCellConfig";
import type { MarkupCellKind } from "./MarkupCellKind";

type Shapes<Settings> = { readonly [Name in keyof Settings]?: SettingShape };

/** A kind's component, which loads on first use, and what its settings have to be. */
export type CellKind<Settings extends object> = {
  Cell: FetchablePart<ComponentType<CellProps<Settings>>>;
  shapes: Shapes<Settings>;
};

const cell = <Settings extends object>(
  load: () => Promise<{ default: ComponentType<CellProps<Settings>> }>,
  shapes: NoInfer<Shapes<Settings>> = {},
): CellKind<Settings> => ({ Cell: fetchable(retriable(load)), shapes });

/** What pages are made of. "later": this version of the client does not have the kind yet. */
export const cellKinds = {
  table: "later",
  dashboard: "later",
  progress: "later",
  chart: "later",
  chartSparse: "later",
  simpleTable: cell(() => import("./figures/MarkupSimpleTable"), { data: "a record" }),
  statistics: "later",
  attributes: "later",
  grid: "later",
  groups: "later",
  roster: "later",
  users: "later",
  actions: "later",
  chooser: "later",
  compute: "later",
  QR: "later",
  generate: "later",
  field: "later",
  timezone: "later",
  color: "later",
  date: "later",
  attachment: "later",
  block: "later",
  select: "later",
  radio: "later",
  radioList: "later",
  time: "later",
  checkbox: "later",
  phone: "later",
  boolean: "later",
  dropdown: "later",
  dispatch: "later",
  marker: "later",
  instructions: "later",
  tasks: "later",
  randomSuggest: "later",
  content: "later",
  static: "later",
  wiki: "later",
  text: "later",
  template: "later",
  card: "later",
  spacer: "later",
  image: "later",
  attachedFile: "later",
  calendar: "later",
  inbox: "later",
  weather: "later",
  blocks: "later",
  schedule: "later",
  scheduleView: "later",
  scheduleResource: "later",
  stripe: "later",
  purchase: "later",
  callerid: "later",
  catalog: "later",
  // biome-ignore lint/suspicious/noExplicitAny: each kind has settings of its own
} satisfies Record<MarkupCellKind, CellKind<any> | "later">;

/** The settings of a kind, as its component declares them. */
export type SettingsOf<Kind extends MarkupCellKind> =
  (typeof cellKinds)[Kind] extends CellKind<infer Settings> ? Settings : object;

export const nameOfKind = ({ tile, display }: MarkupCellConfig): string | undefined => tile || display?.kind;

/** What a cell is, if this client knows it. */
export function findCellKind(cell: MarkupCellConfig): CellKind<MarkupCellConfig> | "later" | undefined {
  const name = nameOfKind(cell) ?? "";
  return Object.hasOwn(cellKinds, name) ? cellKinds[name as MarkupCellKind] : undefined;
}
