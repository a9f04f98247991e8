import type { BuilderSection } from "../BuilderSection";
import { DataSourceForm } from "../DataSourceForm";

export default [
  { kind: "properties", path: ".", resource: "admin.form.connect.source", form: DataSourceForm },
] satisfies readonly BuilderSection[];
