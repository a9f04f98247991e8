import type { ReactNode } from "react";
import type { ShownField } from "../../core/saving/mergeAsking";
import type { AdminDataService } from "../../core/server/AdminDataService";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import type { AdminEntity } from "./AdminEntity";
import type { AdminViewOptions } from "./AdminViewOptions";
import type { TabKind } from "./tabKinds";

/** A field of a page's records: `path` is the record's property, `default` what stands for an empty one. */
export type AdminFieldRow = FieldSpec;

/** How a page lists its records: those that pass `filter`, by the text of their `display` field, or as a tree. */
export type EntityListOptions = {
  filter?: (entity: AdminEntity) => boolean;
  /** The field that is shown, sorted and searched; `name` where nothing is said. */
  display?: string;
  /** Shown in place of the `display` field's text; `position` counts the list's entries from 0. */
  displayFn?: (entity: AdminEntity, position: number) => string;
  /** The status in whose style all entries are shown; each follows its own where nothing is said. */
  status?: string;
  /** A small element after the text. */
  adornment?: (entity: AdminEntity) => ReactNode;
  /** By the records' `parent`, or into buckets `by` the values of a field; `depth` is the deepest level in sight. */
  tree?: { by?: string; depth?: number };
};

/** Everything that makes one page of the console: a list of records of one kind, and the tabs of the selected one. */
export type EntityPage = {
  /** What it lacks isn't offered: without a `createString` there is no "+", without a `deleteString` no Delete tab. */
  service: new () => AdminDataService;
  /** Names what is listed, where the menu's entry says something else. */
  title?: string;
  fields: readonly AdminFieldRow[];
  /** Fields that only a tab of their own shows, as the frame names them where two admins changed one. */
  texts?: readonly ShownField[];
  /** What a new record starts with. */
  template?: object;
  /** Others find the record by its handle alone: by these changes, it gets one of its name where it has none. */
  needsHandle?: (record: AdminEntity, changes: Readonly<Record<string, unknown>>) => boolean;
  list?: EntityListOptions;
  tabs?: AdminViewOptions;
  /** Tabs that only this page has, in place of all others. */
  ownTabs?: Readonly<Record<string, TabKind>>;
  /** The page shows one record that is always there, without a list: the org itself. */
  single?: true;
  /** Runs when the selected record has arrived. */
  onLoad?: (record: AdminEntity) => void;
  /** What should be looked at before a record is saved as it is now, as a question. */
  doubt?: (record: AdminEntity) => string | undefined;
};
