import type { BuilderSection } from "../BuilderSection";
import { LayoutRowForm } from "./LayoutRowForm";

/** One cell of a page. */
export default [
  {
    kind: "properties",
    path: ".",
    resource: "admin.org.column",
    form: LayoutRowForm,
    focusPath: "body",
    focusConditional: { left: "tile", right: ["text"] },
  },
] satisfies readonly BuilderSection[];
