import { getPath } from "../../core/support/documents/paths";
import type { FieldSpec } from "./FieldSpec";
import FieldValueDisplay from "./FieldValueDisplay";

/** A record's value to read, named as the field of that description names it. */
export default function DescribedValue({ spec, record }: { spec: FieldSpec; record: unknown }) {
  return (
    <FieldValueDisplay
      display={spec.kind}
      value={getPath(record, spec.path) ?? ""}
      defaultValue={spec.default}
      choices={spec.opts}
      config={spec.config}
      opts={spec.config}
      record={record}
    />
  );
}
