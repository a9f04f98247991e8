import type { MarkupCellKind } from "../../../pages/cells/MarkupCellKind";
import type { CellForm } from "./CellForm";
import { displayForms } from "./displayForms";
import { inputForms } from "./inputForms";

/** What admins choose from and fill in when they build a page out of cells. `pages/cells` reads it. */
export const cellForms: Readonly<Record<MarkupCellKind, CellForm>> = { ...displayForms, ...inputForms };
