import type { RecordDraft } from "../../core/saving/RecordDraft";
import type { AdminDataService } from "../../core/server/AdminDataService";
import type { AdminEntity } from "./AdminEntity";
import type { AdminViewOptions } from "./AdminViewOptions";
import type { AdminFieldRow } from "./EntityPage";

/** What every tab of a selected record receives. */
export type AdminTabProps = {
  model: AdminDataService;
  /** The record as the server has it, as far as this client knows. */
  view: AdminEntity;
  /** The record as it is being edited; the one way to save it. */
  draft: RecordDraft<AdminEntity>;
  /** It has just been made. */
  isNew?: boolean;
  format: readonly AdminFieldRow[];
  opts: AdminViewOptions;
  /** How many records are below it in the tree of its page. They leave the tree when it is deleted. */
  below: number;
  /** Deletes the record and clears the detail side. Rejects when the server refuses; the record then stays shown. */
  destroy: () => Promise<void>;
};
