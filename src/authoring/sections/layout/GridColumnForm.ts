import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";
import { table } from "../table";
import { tracker, trackers } from "../trackerFields";

const ofColumns = (...renders: readonly string[]): Pick<FieldSpec, "conditional"> => ({
  conditional: { left: "render", right: renders },
});

/** What is shown of each entry: the title and the type of a value, by its key in the tracker. */
const metrics = {
  kind: FieldKind.TABLE,
  config: {
    key: "path",
    fields: [
      { title: "Value of the tracker", field: "path" },
      { title: "Title", field: "0" },
    ],
    template: [],
  },
};

/** What a grid shows of each person. */
export const GridColumnForm: readonly FieldSpec[] = [
  choice("render", "admin.form.displayAs", ["attributes", "metrics", "images", "dispatch"]),
  { path: "title", resource: "admin.form.title", ...ofColumns("dispatch") },
  { ...trackers("trackers", "admin.form.stats.trackers"), ...ofColumns("metrics", "images", "dispatch") },
  {
    path: "attributes",
    resource: "admin.form.attributes",
    ...table(["Attribute", "source"], ["Title", "title"]),
    ...ofColumns("attributes"),
  },
  { path: "show", title: "Values", ...metrics, ...ofColumns("metrics") },
  { path: "takeRight", title: "Number of pictures", kind: FieldKind.NUMERIC, ...ofColumns("images") },
  { ...tracker("createTracker", "Opens a new entry of"), ...ofColumns("dispatch") },
];
