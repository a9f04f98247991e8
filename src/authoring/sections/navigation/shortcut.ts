import type { BuilderSection } from "../BuilderSection";
import { ShortcutForms } from "./ShortcutForms";

/** What members can begin from anywhere. */
export default [
  {
    kind: "array",
    path: "list",
    title: "Shortcuts",
    display: ["title", "target", "name"],
    template: ShortcutForms.template,
    form: ShortcutForms.form,
  },
] satisfies readonly BuilderSection[];
