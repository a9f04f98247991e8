import type { TextId } from "../../../locales/TextId";
import type { EntryKind } from "../../../ui/forms/structured/entryKinds";

/** How admins build cells of one kind. */
export type CellForm = EntryKind & {
  icon?: string;
  /** Of its tile on the canvas, in px. */
  height?: number;
  /** The part of the palette that offers it. Documents hold more kinds than that. */
  palette?: TextId;
};

export const tall = 100;
