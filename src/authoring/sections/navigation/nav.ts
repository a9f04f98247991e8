import type { BuilderSection } from "../BuilderSection";
import { NavigationForms } from "./NavigationForms";

const entries = {
  kind: "array",
  display: ["title", "target", "name"],
  template: NavigationForms.template,
  form: NavigationForms.form,
} as const;

/** An org's menus, as `core/server/NavigationDocument` has them. */
export default [
  { ...entries, path: "primary", title: "Primary", description: "The tabs" },
  { ...entries, path: "secondary", title: "Secondary", description: "The menu beside them" },
  {
    ...entries,
    path: "menu",
    title: "Menu (older name)",
    description: "Goes before: the tabs on the web, the menu on the phone",
    isOlder: true,
  },
  {
    ...entries,
    path: "buttons",
    title: "Buttons (older name)",
    description: "Goes before: the menu on the web, the tabs on the phone",
    isOlder: true,
  },
  { kind: "properties", path: "options", title: "Options", form: NavigationForms.options },
  {
    kind: "array",
    path: "background",
    title: "Background",
    display: ["match"],
    form: NavigationForms.background,
  },
] satisfies readonly BuilderSection[];
