import type { BuilderSection } from "./BuilderSection";

/** For data of any shape: its keys, each edited as JSON. */
export default [
  { kind: "object", path: ".", resource: "admin.form.attributes" },
] satisfies readonly BuilderSection[];
