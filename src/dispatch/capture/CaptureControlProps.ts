import type { CaptureProperty } from "./CaptureProperty";

/** What every capture control gets. It reports values and never writes the document itself. */
export type CaptureControlProps = {
  component: CaptureProperty;
  value?: unknown;
  onChange: (value?: unknown) => void;
  /** For what the control enters by itself, before anybody has touched it. */
  onStart: (value: unknown) => void;
  /** For controls that write beside their own property. */
  onFullPathChange: (path: string, value: unknown) => void;
  disabled?: boolean;
  /** The entry was written before. What it lacks by the clock stays away until somebody enters it. */
  isContinued?: boolean;
  /** Somebody goes on with a new entry, of which nothing is stored yet. */
  isDraft?: boolean;
  /** Asks the host for a photo, a video or the media library. */
  onTrigger?: (kind: string) => void;
  /** Files that the entry has so far. */
  fileCount?: number;
  /** All values of the entry. */
  document: Record<string, unknown>;
};
