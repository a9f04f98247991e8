import type { CellKind } from "./CellKind";
import { chartKinds } from "./charts/chartKinds";
import { figureKinds } from "./figures/figureKinds";
import type { MarkupCellConfig } from "./MarkupCellConfig";
import type { MarkupCellKind } from "./MarkupCellKind";
import { peopleKinds } from "./people/peopleKinds";
import { statisticsKinds } from "./statistics/statisticsKinds";
import { tableKinds } from "./table/tableKinds";

/** What pages are made of. "later": this version of the client does not have the kind yet. */
export const cellKinds: Readonly<Record<MarkupCellKind, CellKind | "later">> = {
  ...chartKinds,
  ...figureKinds,
  ...peopleKinds,
  ...statisticsKinds,
  ...tableKinds,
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
};

export const kindName = ({ tile, display }: MarkupCellConfig): string => tile || display?.kind || "";

/** Nothing for a cell of a kind that this client doesn't know. */
export function cellKindOf(cell: MarkupCellConfig): CellKind | "later" | undefined {
  const name = kindName(cell);
  return Object.hasOwn(cellKinds, name) ? cellKinds[name as MarkupCellKind] : undefined;
}
