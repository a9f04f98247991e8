import { newKey } from "../../core/support/records/ids";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";

/** A question for dispatches, under the name by which the rest of the document refers to it. */
export const dataSourceForm = (example: string): readonly FieldSpec[] => [
  { path: "id", resource: "admin.form.dataSourceId", kind: FieldKind.HANDLE },
  {
    path: "query",
    resource: "admin.form.query",
    kind: FieldKind.CODE,
    config: { help: `For example: ${example}` },
  },
];

/** Its id is none that the document could mean already, nor that of one which somebody else adds. */
export function newDataSource(sources: readonly unknown[], query = ""): object {
  const isTaken = (id: string) => sources.some((source) => (source as { id?: unknown } | null)?.id === id);
  return { id: newKey("ds-", isTaken), query };
}
