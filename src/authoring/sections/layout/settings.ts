/*
 * Offers one section for the settings, with paths from the same root.
 */
import type { BuilderSection } from "../BuilderSection";
import { LayoutPageSettingsForm } from "./LayoutPageForms";

export default [
  { kind: "properties", path: ".", resource: "admin.form.program.settings", form: LayoutPageSettingsForm },
] satisfies readonly BuilderSection[];
