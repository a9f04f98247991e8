import type { AdminTabProps } from "../../frame/AdminTabProps";
import { withSource } from "../source/sourceText";
import BrokenDocument from "./BrokenDocument";
import { SchemaPaths } from "./SchemaPaths";
import SchemaTree from "./SchemaTree";
import { useSourceDocument } from "./useSourceDocument";

/** A document of the page, or the one in the record, as a tree. What is edited goes into the record's. */
export default function TreeJsonTab({ opts, draft }: AdminTabProps) {
  const { tree, schema, source } = opts;
  const document = useSourceDocument(draft.record, source);
  const shown = tree ?? document;
  if (!shown) return <BrokenDocument />;

  function save(path: readonly string[], value: unknown): void {
    const changed = SchemaPaths.setAt(document, path, value);
    draft.change(withSource(draft.record, source!, JSON.stringify(changed)));
  }

  return (
    <SchemaTree
      tree={shown}
      schema={tree && typeof schema === "object" ? schema : undefined}
      save={source && document && save}
    />
  );
}
