import { getPath } from "../../../core/support/documents/paths";
import type { BuilderSection } from "../BuilderSection";
import { meditation } from "./meditation";
import { ProgramDayConfigForm } from "./ProgramDayConfigForm";
import { ProgramEditorForm } from "./ProgramEditorForm";
import { WorkoutForm } from "./WorkoutForm";

/** The tasks of a program's day. */
export default [
  { kind: "properties", path: "config", title: "Configuration", form: ProgramDayConfigForm },
  {
    kind: "array",
    path: "tasks",
    resource: "admin.form.tasks",
    display: ["title", "handle", "schema"],
    handles: [{ titleOf: (task) => getPath(task, "title") || getPath(task, "header") }],
    form: ProgramEditorForm,
    focusPath: "body",
    children: { path: "variants", display: ["title"], form: WorkoutForm },
  },
  meditation,
] satisfies readonly BuilderSection[];
