import { AppContext } from "../../core/server/AppContext";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import type { AttachmentFieldValue } from "../../ui/forms/uploads/AttachmentFieldValue";
import type { PageFrame } from "../cells/CellProps";
import { kindName } from "../cells/cellKinds";
import { fieldKey, type GenerateEntry, groupsKey } from "../cells/inputs/generateGroups";
import type { FieldSettings } from "../cells/inputs/MarkupField";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import { cellsOf, type LayoutDocument } from "../LayoutDocument";

type Values = Readonly<Record<string, unknown>>;
type InputCell = MarkupCellConfig & FieldSettings & { name?: string };
type Page = Pick<PageFrame, "layout" | "context">;

const only = (values: Values, isWanted: (name: string) => boolean): Values =>
  Object.fromEntries(Object.entries(values).filter(([name]) => isWanted(name)));

/** What rules look at: an empty field has no answer. Null says so, and rules still find it equal to the empty text. */
export const answersIn = (values: Values): Values =>
  Object.fromEntries(Object.entries(values).map(([name, value]) => [name, value === "" ? null : value]));

/** The shared values that people enter in a cell. */
export function namesIn(cell: InputCell, values: Values): string[] {
  if (kindName(cell) === "generate") {
    const groups = (values[groupsKey] as GenerateEntry[] | undefined) ?? [];
    return [groupsKey, ...groups.flatMap((group) => group.template.map((field) => fieldKey(group, field)))];
  }
  const name = kindName(cell) === "chooser" ? cell.name : cell.form?.property;
  return name ? [name] : [];
}

/** What the page's choosers hold: it says how the page is looked at. */
export function choicesOf(layout: LayoutDocument, values: Values): Values {
  const choosers = cellsOf(layout).filter((cell) => kindName(cell) === "chooser");
  const names = new Set(choosers.flatMap((cell) => namesIn(cell, values)));
  return only(values, (name) => names.has(name));
}

/** What was entered in a page before, without the answers to what it asks no more. */
export function stillAsked(layout: LayoutDocument, values: Values): Values {
  const cells = cellsOf(layout);
  // The fields of added groups can make names of their own.
  if (cells.some((cell) => kindName(cell) === "generate")) return values;
  const names = new Set(cells.flatMap((cell) => namesIn(cell, values)));
  return only(values, (name) => names.has(name));
}

/** Whether other answers can leave the field out. One that only other people see, as coaches do, keeps what they wrote. */
const dependsOnAnswers = ({ form }: InputCell): boolean => String(form?.condition).includes("values.");

/** After each key, every field asks for the same. Rules can be about more than the values, so nothing is kept longer. */
const shown = new WeakMap<Values, { layout: LayoutDocument; cells: InputCell[] }>();

/** The cells without the fields that the answers leave out. What one of these holds is no answer to those after it. */
export function shownCells({ layout, context = AppContext.userId }: Page, values: Values): InputCell[] {
  const known = shown.get(values);
  if (known?.layout === layout) return known.cells;
  const given = answersIn(values);
  const hidden = new Set<string>();
  const asked = new Set<string>();
  const cells = cellsOf(layout).filter((cell: InputCell) => {
    const rule = cell.form?.condition;
    const answers = rule && only(given, (name) => asked.has(name) || !hidden.has(name));
    const isShown = !answers || RuleEngine.run(rule, { values: answers, userId: context });
    if (isShown || dependsOnAnswers(cell)) {
      for (const name of namesIn(cell, values)) (isShown ? asked : hidden).add(name);
    }
    return isShown;
  });
  shown.set(values, { layout, cells });
  queueMicrotask(() => shown.delete(values));
  return cells;
}

/** The values without those of fields that the other answers leave out, or that a wizard has passed over. */
export function askedValues({ path, ...page }: Page & Pick<PageFrame, "path">, values: Values): Values {
  const cells = cellsOf(path ? { pages: [...path] } : page.layout);
  const shown = shownCells(page, values);
  const namesOf = (asking: readonly InputCell[]) => new Set(asking.flatMap((cell) => namesIn(cell, values)));
  const asked = namesOf(shown.filter((cell) => cells.includes(cell)));
  const left = namesOf(cellsOf(page.layout).filter((cell) => shown.includes(cell) || dependsOnAnswers(cell)));
  return only(values, (name) => asked.has(name) || !left.has(name));
}

/** How long a form took is measured anew each time, and is no answer. */
export function isMeasured(layout: LayoutDocument, name: string): boolean {
  const isField = cellsOf(layout).some((cell) => namesIn(cell, {}).includes(name));
  return !isField && /^time(Page\d+|Total)?$/.test(name);
}

/** The files that were added to a form, where it has a field for them. */
export function filesIn(layout: LayoutDocument, values: Values): string[] | undefined {
  const cells: InputCell[] = cellsOf(layout).filter((cell) => kindName(cell) === "attachment");
  if (cells.length === 0) return undefined;
  return cells.flatMap(({ form }) => {
    const file = values[form?.property ?? ""] as AttachmentFieldValue | undefined;
    return file?.attachment ?? [];
  });
}
