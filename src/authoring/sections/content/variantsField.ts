import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";

/** The workouts that a member can choose from, in lists by how hard they are. */
export const variantsField: FieldSpec = {
  path: "variants",
  title: "Workouts to choose from",
  kind: FieldKind.CHILD_KEYS,
  opts: {
    form: [
      { path: "title", resource: "admin.form.title" },
      { path: "introduction", resource: "admin.form.maintenance.introduction" },
      choice("level", "admin.form.listType", ["light", "moderate", "intense"]),
    ],
    required: ["title", "introduction", "level"],
    grouping: "level",
    title: "New workout",
    cloneTitle: "Duplicate existing entry",
    table: [
      { field: "title", flex: 1 },
      { field: "introduction", flex: 2 },
      { field: "level", flex: 1 },
    ],
  },
};
