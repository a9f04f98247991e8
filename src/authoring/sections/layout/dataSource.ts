import type { BuilderSection } from "../BuilderSection";
import { LayoutDataSourceForm } from "./LayoutDataSourceForm";

export default [
  { kind: "properties", path: ".", resource: "admin.form.connect.source", form: LayoutDataSourceForm },
] satisfies readonly BuilderSection[];
