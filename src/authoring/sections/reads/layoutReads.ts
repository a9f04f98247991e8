import type { LayoutDataSource, LayoutDocument, WizardPage } from "../../../pages/LayoutDocument";
import type { FormReads, Read } from "./FormReads";

const source: Read<LayoutDataSource> = {
  id: true,
  query: true,
  granularity: true,
};
const page: Read<NonNullable<LayoutDocument["page"]>> = {
  title: true,
  styles: "the canvas has its own means",
  scope: "the canvas has its own means",
  status: "the canvas has its own means",
};
const wizard: Read<NonNullable<WizardPage["config"]>> = { nextRules: true, prevRules: true, showPage: true };

export const layoutReads: readonly FormReads[] = [
  { of: "a page's questions", list: "dataSource", path: ".", read: source },
  { of: "a page", list: "page", path: ".", read: page },
  { of: "a page of a wizard", list: "settings", path: ".", read: wizard },
];
