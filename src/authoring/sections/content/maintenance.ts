import type { BuilderSection } from "../BuilderSection";
import { meditation } from "./meditation";
import { ProgramEditorForm } from "./ProgramEditorForm";
import { WorkoutForm } from "./WorkoutForm";

/** Tasks with workouts to choose from. */
export default [
  {
    kind: "array",
    path: "tasks",
    resource: "admin.form.program.variants",
    display: ["handle", "schema"],
    form: ProgramEditorForm,
    focusPath: "body",
    children: { path: "variants", display: ["title"], form: WorkoutForm },
  },
  meditation,
] satisfies readonly BuilderSection[];
