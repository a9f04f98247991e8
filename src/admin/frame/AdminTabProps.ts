import type { AdminDataService } from "../../core/server/AdminDataService";
import type { AdminEntity } from "./AdminEntity";
import type { AdminViewOptions } from "./AdminViewOptions";
import type { AdminFieldRow } from "./EntityPage";
import type { RecordDraft } from "./RecordDraft";

/** What every tab of a selected record receives. */
export type AdminTabProps = {
  model: AdminDataService;
  /** The record as the server has it, as far as this client knows. */
  view: AdminEntity;
  /** The record as it is being edited; the one way to save it. */
  draft: RecordDraft;
  format: readonly AdminFieldRow[];
  opts: AdminViewOptions;
  /** The way to the record in the tree of its list, from the root. */
  location?: readonly { id: string; name: string }[];
  /** Deletes the record. Rejects when the server refuses. */
  destroy: () => Promise<void>;
};
