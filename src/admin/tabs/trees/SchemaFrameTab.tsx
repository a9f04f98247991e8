import JsonTree from "../../../ui/code/JsonTree";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import BrokenDocument from "./BrokenDocument";
import { SchemaPaths } from "./SchemaPaths";
import { useSourceDocument } from "./useSourceDocument";

/** What documents of the record's schema look like. */
export default function SchemaFrameTab({ opts, draft }: AdminTabProps) {
  const schema = useSourceDocument(draft.record, opts.source);
  if (!schema) return <BrokenDocument />;
  return <JsonTree data={SchemaPaths.buildFrame(schema, true)} renderValue={String} />;
}
