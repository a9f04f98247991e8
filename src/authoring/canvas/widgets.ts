import type { TextId } from "../../locales/TextId";
import { kindName } from "../../pages/cells/cellKinds";
import type { MarkupCellConfig } from "../../pages/cells/MarkupCellConfig";
import type { MarkupCellKind } from "../../pages/cells/MarkupCellKind";
import { asText } from "../../ui/forms/text/asText";

type Widget = { label: TextId; kind: MarkupCellKind };
type WidgetGroup = { title: TextId; widgets: readonly Widget[] };

const group = (title: TextId, widgets: readonly (readonly [label: TextId, kind: MarkupCellKind])[]) => ({
  title,
  widgets: widgets.map(([label, kind]) => ({ label, kind })),
});

/** What can be dragged onto a page, by the ids of the names. */
export const paletteGroups: readonly WidgetGroup[] = [
  group("admin.form.display", [
    ["admin.module.chart", "chart"],
    ["admin.module.table", "table"],
    ["admin.module.markup", "content"],
    ["grid.title", "grid"],
    ["admin.module.dispatchQuery", "dispatch"],
    ["admin.menu.statistics", "statistics"],
    ["admin.form.attributes", "attributes"],
    ["admin.menu.wiki", "wiki"],
    ["admin.module.staticText", "static"],
    ["admin.module.richText", "text"],
    ["admin.form.template", "template"],
    ["admin.module.roster", "roster"],
    ["admin.module.userSearch", "users"],
    ["admin.module.inbox", "inbox"],
    ["admin.module.card", "card"],
    ["header.calendar", "calendar"],
    ["admin.tab.schedule", "schedule"],
    ["admin.form.tasks", "tasks"],
    ["admin.form.image", "image"],
    ["admin.module.file", "attachedFile"],
  ]),
  group("admin.module.behavior", [
    ["menu.actions", "actions"],
    ["admin.module.compute", "compute"],
    ["admin.menu.groups", "groups"],
  ]),
  group("admin.module.entry", [
    ["admin.module.textfield", "field"],
    ["admin.module.textblock", "block"],
    ["admin.module.dropdown", "select"],
    ["admin.module.datepicker", "date"],
    ["search.filter.phone", "phone"],
    ["admin.module.timeEntry", "time"],
    ["admin.module.radiobuttons", "radio"],
    ["admin.module.radiolist", "radioList"],
    ["admin.module.checkbox", "checkbox"],
    ["admin.module.switch", "boolean"],
  ]),
];

const box = "fal fa-rectangle-wide";
const tall = 100;

/** How kinds look on the canvas. Documents hold more of them than the palette offers. */
const looks: Readonly<Record<string, { icon: string; height?: number }>> = {
  chart: { icon: "fal fa-chart-area", height: tall },
  table: { icon: "fal fa-th", height: tall },
  content: { icon: "fal fa-code" },
  grid: { icon: "fal fa-border-all", height: tall },
  dispatch: { icon: "fal fa-database", height: tall },
  statistics: { icon: "fal fa-analytics", height: tall },
  attributes: { icon: "fal fa-list-ul", height: tall },
  wiki: { icon: "fal fa-file-alt" },
  static: { icon: "fal fa-font" },
  text: { icon: "fal fa-font", height: tall },
  template: { icon: "fal fa-align-left", height: tall },
  roster: { icon: "fal fa-users", height: tall },
  users: { icon: "fal fa-search", height: tall },
  inbox: { icon: "fal fa-inbox", height: tall },
  card: { icon: "fal fa-tachometer-fast", height: tall },
  calendar: { icon: "fal fa-calendar", height: tall },
  schedule: { icon: "fal fa-clock", height: tall },
  tasks: { icon: "fal fa-tasks", height: tall },
  image: { icon: "fal fa-image", height: 60 },
  attachedFile: { icon: "fal fa-paperclip", height: 40 },
  actions: { icon: "fal fa-bolt", height: tall },
  compute: { icon: "fal fa-server" },
  groups: { icon: "fal fa-users", height: tall },
  button: { icon: box },
  field: { icon: box },
  block: { icon: box },
  select: { icon: "fal fa-chevron-down" },
  date: { icon: "fal fa-calendar-day" },
  phone: { icon: "fal fa-mobile" },
  time: { icon: "fal fa-clock" },
  radio: { icon: "fal fa-circle" },
  radioList: { icon: "fal fa-circle", height: tall },
  range: { icon: "fal fa-sliders-h" },
  rating: { icon: "fal fa-star" },
  checkbox: { icon: box },
  boolean: { icon: "fal fa-toggle-on" },
  chooser: { icon: box },
  instructions: { icon: "fal fa-file" },
  marker: { icon: "fal fa-map-signs" },
  color: { icon: "fal fa-palette" },
  timezone: { icon: box },
  attachment: { icon: "fal fa-paperclip" },
};

const lookOf = (kind: string) => (Object.hasOwn(looks, kind) ? looks[kind] : undefined);

export const widgetIcon = (kind: string): string | undefined => lookOf(kind)?.icon;
export const widgetHeight = (kind: string): number => lookOf(kind)?.height ?? 38;

export const tileKind = (cell: MarkupCellConfig): string => asText(kindName(cell)) || "-blank-";

/** "Sales [Chart]", or the kind alone. */
export function tileLabel(cell: MarkupCellConfig): string {
  const kind = tileKind(cell);
  const word = kind.charAt(0).toUpperCase() + kind.slice(1).toLowerCase();
  const title = asText(cell.title);
  return title ? `${title} [${word}]` : word;
}
