import { useMemo } from "react";
import { safeParse } from "../../../core/support/documents/safeParse";
import type { AdminEntity } from "../../frame/AdminEntity";
import type { SourceOption } from "../../frame/AdminViewOptions";
import { storedSource } from "../source/sourceText";

/** The JSON document in one of the record's fields; nothing while its text has errors. */
export function useSourceDocument(record: AdminEntity, source?: SourceOption): object | undefined {
  const text = source && storedSource(record, source);
  return useMemo(() => {
    const document = safeParse(text || "{}");
    return typeof document === "object" && document !== null ? document : undefined;
  }, [text]);
}
