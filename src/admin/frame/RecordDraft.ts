import type { AdminEntity } from "./AdminEntity";

/**
 * The one draft of the selected record, which all of its tabs share. It outlives a look into another tab and a
 * reload, and the frame asks before it is dropped.
 */
export type RecordDraft = {
  /** The record as it was last read or saved, with what the admin changed laid over it. */
  record: AdminEntity;
  /** The changed fields only. */
  changes: Readonly<Record<string, unknown>>;
  isChanged: boolean;
  isSaving: boolean;
  change(changes: Readonly<Record<string, unknown>>): void;
  /**
   * Sends the changes, laid onto the record as the server has it now; those given here count as made just before.
   * Where somebody else changed the same field, the frame asks whose holds. Rejects when the server refuses, and then
   * keeps the changes.
   */
  save(changes?: Readonly<Record<string, unknown>>): Promise<void>;
  /** Back to what the server has. */
  discard(): void;
};
