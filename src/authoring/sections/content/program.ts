import type { BuilderSection } from "../BuilderSection";
import { meditation } from "./meditation";
import { ProgramDayConfigForm } from "./ProgramDayConfigForm";
import { tasks } from "./tasks";

/** The tasks of a program's day. */
export default [
  { kind: "properties", path: "config", title: "Configuration", form: ProgramDayConfigForm },
  tasks("admin.form.tasks"),
  meditation,
] satisfies readonly BuilderSection[];
