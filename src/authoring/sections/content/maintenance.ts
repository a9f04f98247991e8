import type { BuilderSection } from "../BuilderSection";
import { meditation } from "./meditation";
import { tasks } from "./tasks";

/** Tasks with workouts to choose from. */
export default [tasks("admin.form.program.variants"), meditation] satisfies readonly BuilderSection[];
