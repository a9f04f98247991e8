import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { dataSourceForm } from "../DataSourceForm";

/** A page asks for a day or for more around it. */
export const LayoutDataSourceForm: readonly FieldSpec[] = [
  ...dataSourceForm("given user [$context], all trackers, all security from $date to -27 days"),
  {
    path: "granularity",
    title: '"$date" in the query is',
    kind: FieldKind.DROPDOWN,
    opts: [
      ["day", "The day"],
      ["isoWeek", "The Monday of its week"],
      ["month", "The first of its month"],
    ],
    default: "day",
  },
];
