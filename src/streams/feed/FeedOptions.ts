import type { CSSProperties } from "react";
import { filledText, number, record, text } from "../../core/support/documents/documentShape";
import { type ViewChooserEntry, viewEntries } from "../../dispatch/chooser/ViewChooserEntry";
import type { DispatchEditorOptions } from "../editor/DispatchEditorOptions";

/** What a menu entry can say about its stream. */
export type FeedOptions = {
  query?: string;
  /** Whose faces stand above the list. */
  users?: string;
  /** Views to choose from, in place of the one query; the first list goes before the second. */
  "smart-switcher"?: ViewChooserEntry[];
  switcher?: ViewChooserEntry[];
  /** Height of a box above the list, and what stands in it. */
  spacer?: number;
  spacerMessage?: string;
  spacerStyles?: CSSProperties;
  /** Classes of the list's box. */
  margin?: string;
};

/** Menus are written by people. */
export const feedOptions = record<FeedOptions>({
  query: filledText,
  users: text,
  "smart-switcher": viewEntries,
  switcher: viewEntries,
  spacer: number,
  spacerMessage: text,
  spacerStyles: record<CSSProperties>({} as never),
  margin: text,
});

export const viewsOf = (options?: FeedOptions): readonly ViewChooserEntry[] =>
  options?.["smart-switcher"] ?? options?.switcher ?? [];

/** Something new that a stream offers to write. */
export type FeedRecipe = {
  title?: string;
  icon?: string;
  /** Condition under which it is offered. */
  rule?: string;
  options?: DispatchEditorOptions;
};
