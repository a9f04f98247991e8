import type { AdminTabProps } from "../../frame/AdminTabProps";
import AttachedFiles from "./AttachedFiles";

/** The files that are attached to the record. */
export default function AttachmentsTab({ view, opts }: AdminTabProps) {
  return (
    <AttachedFiles entityId={view.id} entityType={opts.entityType ?? ""} listed={{ entityId: view.id }} />
  );
}
