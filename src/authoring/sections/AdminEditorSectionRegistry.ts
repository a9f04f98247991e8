import type { AdminEntity } from "../../admin/frame/AdminEntity";
import type { BuilderSection } from "./BuilderSection";

type SectionModule = { default: readonly BuilderSection[] };

/** How each kind of document is edited. The lists load with the first document of their kind. */
export const AdminEditorSectionRegistry = {
  assistant: () => import("./content/assistant"),
  column: () => import("./layout/column"),
  contentMaintenance: () => import("./content/maintenance"),
  contentProgram: () => import("./content/program"),
  dataSource: () => import("./layout/dataSource"),
  exercise: () => import("./content/exercise"),
  generic: () => import("./generic"),
  layout: () => import("./layout/layout"),
  nav: () => import("./navigation/nav"),
  orgSettings: () => import("./org/orgSettings"),
  page: () => import("./layout/page"),
  preAndPost: () => import("./content/preAndPost"),
  programCatalog: () => import("./program/programCatalog"),
  programKinds: () => import("./program/programKinds"),
  schema: () => import("./schema/schema"),
  settings: () => import("./layout/settings"),
  shortcut: () => import("./navigation/shortcut"),
  tracker: () => import("./tracker/tracker"),
  trackerStreamOptions: () => import("./tracker/trackerStreamOptions"),
  workflow: () => import("./workflow/workflow"),
} satisfies Record<string, () => Promise<SectionModule>>;

export type SectionListName = keyof typeof AdminEditorSectionRegistry;

/** The list for a page's documents, or the choice of one by the record. Without one there is nothing to edit. */
export type BuilderOption = SectionListName | ((record: AdminEntity) => SectionListName | undefined);

export const listFor = (option: BuilderOption, record: AdminEntity): SectionListName | undefined =>
  typeof option === "function" ? option(record) : option;

export async function sectionsOf(name?: SectionListName): Promise<readonly BuilderSection[]> {
  return name ? (await AdminEditorSectionRegistry[name]()).default : [];
}
