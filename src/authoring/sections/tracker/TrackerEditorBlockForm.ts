import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";

/** A block of text with which a new entry begins. */
export const TrackerEditorBlockForm: readonly FieldSpec[] = [
  {
    path: "captureAndDisplay",
    kind: FieldKind.GROUPING,
    resource: "admin.form.captureAndDisplay",
    opts: [
      {
        path: "kind",
        resource: "admin.form.blockType",
        kind: FieldKind.DROPDOWN,
        opts: ["header", "text"],
      },
      { path: "placeholder", resource: "admin.form.placeholder" },
      { path: "focus", resource: "admin.form.focus", kind: FieldKind.BOOLEAN, default: false },
    ],
  },
];
