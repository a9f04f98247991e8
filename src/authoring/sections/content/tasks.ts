import { getPath } from "../../../core/support/documents/paths";
import type { TextId } from "../../../locales/TextId";
import type { BuilderSection } from "../BuilderSection";
import { ProgramEditorForm } from "./ProgramEditorForm";
import { WorkoutForm } from "./WorkoutForm";

/** Tasks that members are guided through. */
export const tasks = (resource: TextId): BuilderSection => ({
  kind: "array",
  path: "tasks",
  resource,
  display: ["title", "handle", "schema"],
  handles: [{ titleOf: (task) => getPath(task, "title") || getPath(task, "header") }],
  form: ProgramEditorForm,
  focusPath: "body",
  children: { path: "variants", display: ["title"], form: WorkoutForm },
});
