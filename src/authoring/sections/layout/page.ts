/*
 * Offers one section, whose fields start at the page itself.
 */
import type { BuilderSection } from "../BuilderSection";
import { LayoutPageForm } from "./LayoutPageForms";

export default [
  { kind: "properties", path: ".", resource: "admin.org.page", form: LayoutPageForm },
] satisfies readonly BuilderSection[];
