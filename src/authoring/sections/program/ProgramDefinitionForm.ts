import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { table } from "../table";
import { lockFields } from "./lockFields";

const page = { kind: FieldKind.LAYOUTS, config: { query: "page:any,chart:any", allowClear: true } };

/** What holds for all days of a program. */
export const ProgramDefinitionForm: readonly FieldSpec[] = [
  { path: "title", title: 'Title of a day ("Day $day")' },
  lockFields.ofPicture,
  {
    path: "lockFor",
    title: "Lock for",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["everyone", "Everyone"],
      ["users", "Everyone but admins"],
    ],
  },
  { path: "dashboard.primary", resource: "admin.form.dashboard.primary", ...page },
  { path: "dashboard.diet", resource: "admin.form.dashboard.diet", ...page },
  // No screen of members reads these two.
  {
    path: "marker.rules",
    resource: "admin.form.markupMarker.prep",
    ...table(["Rule", "rule"], ["Message", "action"]),
  },
  { path: "markupMarker.prep", title: "** obsolete ** diet message", kind: FieldKind.BLOCK },
];
