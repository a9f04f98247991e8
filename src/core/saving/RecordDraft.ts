import type { Fields } from "./mergeFields";

/** A record while it is edited, for all that show or change it. */
export type RecordDraft<Stored extends object> = {
  /** The record as it was last read or saved, with the changes laid over it. */
  record: Stored;
  /** The changed fields only. */
  changes: Fields;
  isChanged: boolean;
  /** When it was changed last, here or before a reload. Missing where nothing is to be saved. */
  writtenAt?: number;
  isSaving: boolean;
  /** Why the last save failed. */
  failure?: Error;
  /** Somebody else deleted it meanwhile. */
  isGone: boolean;
  /** Why the changes can't be saved as they are. */
  fault?: string;
  /** With a `fault`, these fields hold something that can't be saved yet, such as a document with errors. */
  change(changes: Fields, fault?: string): void;
  /**
   * Sends the changes, laid onto the record as the server has it now; those given here count as made just before.
   * Where somebody else changed the same, a question says whose holds. Answers whether all is stored: nothing is lost
   * when not, and the draft says why. What was typed since a save began that is still under way follows it.
   */
  save(changes?: Fields): Promise<boolean>;
  /** Back to what the server has. */
  discard(): void;
  /** Shows and answers what the server has by now; nothing where the record is gone. */
  readAnew(): Promise<Stored | undefined>;
};
