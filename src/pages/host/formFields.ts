import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { kindName } from "../cells/cellKinds";
import type { FieldSettings } from "../cells/inputs/MarkupField";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import { cellsOf, type LayoutDocument, type WizardPage } from "../LayoutDocument";

type Values = Readonly<Record<string, unknown>>;

const without = (values: Values, names: ReadonlySet<string>): Values =>
  Object.fromEntries(Object.entries(values).filter(([name]) => !names.has(name)));

/** What the page's choosers hold: it says how the page is looked at, and is no answer. */
export function choicesOf(layout: LayoutDocument, values: Values): Values {
  const choosers = cellsOf(layout).filter((cell) => kindName(cell) === "chooser");
  const names = choosers.flatMap(({ name }: MarkupCellConfig & { name?: string }) => name ?? []);
  return Object.fromEntries(names.filter((name) => name in values).map((name) => [name, values[name]]));
}

const propertyOf = (cell: MarkupCellConfig & FieldSettings) => cell.form?.property;

/** The values without those of fields that the earlier answers leave out. */
export function askedValues(layout: LayoutDocument, values: Values): Values {
  const last = (layout.pages?.length ?? 0) - 1;
  const isPassed = ({ config }: WizardPage, index: number) =>
    index === 0 || index === last || RuleEngine.processRules(config?.showPage, values);
  const isAsked = (cell: MarkupCellConfig & FieldSettings) =>
    !cell.form?.condition || RuleEngine.run(cell.form.condition, { values });
  const shown = layout.pages ? { pages: layout.pages.filter(isPassed) } : layout;
  const asked = new Set(cellsOf(shown).filter(isAsked).map(propertyOf));
  const left = cellsOf(layout).flatMap((cell) => propertyOf(cell) ?? []);
  return without(values, new Set(left.filter((name) => !asked.has(name))));
}
