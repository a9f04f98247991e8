import type { BuilderOption } from "../../authoring/sections/AdminEditorSectionRegistry";
import type { PendingValues } from "../../core/saving/PendingValues";
import type { Memberships } from "../../people/users/memberships";
import type { SecurityOption } from "../security/PermissionBlock";
import type { SubListOption } from "../tabs/lists/SubListOption";
import type { AdminEntity } from "./AdminEntity";

/** A field of the record that holds a text in some language, and how its editor begins. */
export type SourceOption = {
  path: string;
  language: "json" | "javascript" | "lua";
  /** Stands in for an empty field. */
  default?: string | ((record: AdminEntity) => string | undefined);
  mode?: "safe" | "live";
  level?: "debug" | "info" | "error";
};

export type Counters = Readonly<Record<string, number | string | null | undefined>>;

/** People who belong to a record. */
export type UserListOption = {
  /** The question for them, in which "$id" stands for the record's id. */
  query: string;
  members: Memberships;
  /** What belonging to it means, where that doesn't go without saying. */
  about?: string;
};

/** People who belong to a record in one of several roles. */
type TabbedUserListOption = {
  /** `tab` is also the role in which people are added while it is open. */
  tabs: readonly { tab: string; title: string; query: string }[];
  roles: readonly { value: string; title: string }[];
  /** Nothing for those who don't belong to it. */
  members: PendingValues<string | null, readonly [userId: string, entityId: string]>;
};

/**
 * Which tabs a page has beside View, Edit and Delete, and what they need; `tabKinds.ts` has their order. Whoever
 * builds a tab types its option here.
 */
export type AdminViewOptions = {
  /** Who and what uses a record, in words: its Delete tab tells them first. */
  uses?: (id: string) => Promise<readonly string[]>;
  source?: SourceOption;
  /** The second and third text of a record. */
  alt?: SourceOption;
  source3?: SourceOption;
  /** Editors of the documents in `source`, `alt` and `source3`. */
  builder?: BuilderOption;
  builder2?: BuilderOption;
  builder3?: BuilderOption;
  canvas?: true;
  layoutHistory?: true;
  tree?: object;
  tree2?: object;
  schema?: object | "show";
  tracker?: true;
  /** Counters, and which of them are shown under which label. */
  stats?: {
    load: (entityId: string) => Promise<Counters>;
    map: readonly (readonly [label: string, key: string])[];
  };
  subquery?: SubListOption;
  subquery2?: SubListOption;
  attachments?: true;
  /** What relations to attachments call this kind of record. */
  entityType?: string;
  security?: SecurityOption;
  userList?: UserListOption;
  /** The same list as `userList`, as a tab of its own. */
  managerList?: true;
  tabbedUserList?: TabbedUserListOption;
  /** What the page's records are as sources of triggers. */
  triggers?: { behaviorKind: string };
  droplets?: true;
  availability?: true;
  cohort?: true;
  cohortStaff?: true;
  cohortState?: true;
  cluster?: true;
  trackerAdd?: true;
  dashboard?: true;
  content?: true;
  chat?: true;
};
