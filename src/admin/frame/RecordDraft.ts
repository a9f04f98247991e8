import type { AdminEntity } from "./AdminEntity";

export type FieldChanges = Readonly<Record<string, unknown>>;

/**
 * The one draft of the selected record, which all of its tabs share. The bar above the tabs shows it, saves it and
 * discards it; the frame asks before it is dropped.
 */
export type RecordDraft = {
  /** The record as it was last read or saved, with what the admin changed laid over it. */
  record: AdminEntity;
  /** The changed fields only. */
  changes: FieldChanges;
  isChanged: boolean;
  isSaving: boolean;
  hasFailed: boolean;
  /** Somebody else deleted it meanwhile. */
  isGone: boolean;
  /** Why the changes can't be saved as they are. */
  fault?: string;
  /** With a `fault`, these fields hold something that can't be saved yet, such as a document with errors. */
  change(changes: FieldChanges, fault?: string): void;
  /**
   * Sends the changes, laid onto the record as the server has it now; those given here count as made just before.
   * Where somebody else changed the same field, the frame asks whose holds. Answers whether all is stored: nothing
   * is lost when not, and the bar says why.
   */
  save(changes?: FieldChanges): Promise<boolean>;
  /** Back to what the server has. */
  discard(): void;
};
