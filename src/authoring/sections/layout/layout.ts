import type { BuilderSection } from "../BuilderSection";
import { LayoutDataSourceForm } from "./LayoutDataSourceForm";
import { LayoutRowForm } from "./LayoutRowForm";

/** A page of one row. Further rows and pages are built on the canvas. */
export default [
  {
    kind: "array",
    path: "dataSources",
    resource: "admin.program.dataSources",
    display: ["id"],
    form: LayoutDataSourceForm,
  },
  {
    kind: "array",
    path: "rows[0].cols",
    resource: "admin.org.rows",
    display: ["title", "tile"],
    form: LayoutRowForm,
  },
] satisfies readonly BuilderSection[];
