import type { ComponentType, CSSProperties } from "react";
import type { Named, TextId } from "../../locales/TextId";
import type { FieldConditional } from "../../ui/forms/FieldConditional";
import type { FieldSpec } from "../../ui/forms/FieldSpec";

type Heading = Named & {
  /** Where the section's value lies in the document; "." is the whole document. */
  path: string;
  /** A small text below the heading. */
  description?: string;
};

/** Entries that others name by their handle, which comes from a title: the section's own, or those of a list in each. */
export type HandledEntries = { list?: string; titleOf: (entry: unknown) => unknown };

export type EntryNoteProps = {
  entry: unknown;
  /** Of the record that holds the document. */
  parentId: string;
};

type EntryEditing = {
  handles?: readonly HandledEntries[];
  form?: readonly FieldSpec[];
  /** Where in the entry the formatted text lies that the Editor mode edits. */
  focusPath?: string;
  /** Offers the Editor mode for entries of a certain kind only. */
  focusConditional?: FieldConditional;
  /** Stands above the form, and says what nobody sees in it. */
  Note?: ComponentType<EntryNoteProps>;
};

/** A section, or the lists in its rows, as an entry's editors see it. */
export type EntrySection = EntryEditing & {
  kind?: "array" | "object" | "properties";
} & Pick<ObjectSection, "keys" | "naming" | "firstKey">;

/** Lists in a row of an "array" section: the value at `path` is an object, and each of its keys names a list. */
export type ChildLists = EntryEditing & { path: string; display?: readonly string[] };

/** The rows of a list. */
export type ArraySection = Heading &
  EntryEditing & {
    kind: "array";
    /** Paths of the texts that name a row. "Day :index" as the first counts the rows. */
    display?: readonly string[];
    /** What a new row starts with, beside those that are there. */
    template?: object | ((rows: readonly unknown[]) => object);
    children?: ChildLists;
    /** The list goes by another name today: it shows only where a document still has it. */
    isOlder?: true;
  };

/** The keys of an object, each with an entry of its own. */
export type ObjectSection = Heading &
  EntryEditing & {
    kind: "object";
    /** Paths of the texts that name an entry; ":key" is its key. */
    display?: readonly string[];
    /** What stands for a missing text of `display`, one for each. */
    defaults?: readonly string[];
    template?: object;
    /** The key that readers look for first, and the first entry gets. */
    firstKey?: string;
    /** The keys are handles of the org's groups, and are chosen among them. */
    keys?: "groups";
    /** A new entry gets its key by the text of a field. Once it is saved it keeps the key: `lasting` says what for. */
    naming?: { field: string; lasting: TextId };
  };

/** One value that is edited as a whole. */
export type PropertiesSection = Heading & EntryEditing & { kind: "properties" };

/** The summary that shows while nothing is selected. */
type HomeSection = Heading & { kind: "home"; summary: readonly BuilderSummary[] };

/** One part of a document as the builder shows it. */
export type BuilderSection = ArraySection | ObjectSection | PropertiesSection | HomeSection;

/** What a summary shows of a value. `title` is a message id or a plain text. */
export type SummaryItem = {
  /** Several paths show their values beside each other; ":key" shows the entry's key. */
  path: string | readonly string[];
  title: string;
  /** For a missing value; a list for several paths. */
  default?: unknown;
};

/** The dialog about a box or an arrow of a diagram. */
export type GraphDetails = { title: string; data: readonly { path: string; title: string }[] };

type GraphNodes = {
  /** The object whose entries are the boxes; "$." is the whole document. */
  path: string;
  /** Path of a box's name in its entry; its key where there is none. */
  title?: string;
  display: GraphDetails;
};

type GraphEdges = {
  /** A list in each box's entry: every element is an arrow. */
  path: string;
  /** Path of the other box's key in the element. */
  target: string;
  /** A condition over the element as `values`, without which it is no arrow. */
  rule?: string;
  display: GraphDetails;
};

/** A block of the summary. */
export type BuilderSummary =
  | { show: "rows"; data: readonly SummaryItem[] }
  | {
      show: "table";
      title?: string;
      rows: string;
      data: readonly SummaryItem[];
      /** Says where rows are added, while there are none. */
      empty?: string;
    }
  | {
      show: "images";
      rows: string;
      data: readonly { path: string; style?: CSSProperties; className?: string }[];
    }
  | { show: "graph"; nodes: readonly GraphNodes[]; edges: readonly GraphEdges[] };

export type SummaryOf<Show extends BuilderSummary["show"]> = Extract<BuilderSummary, { show: Show }>;
