import type { AnyDocument } from "../../core/server/GraphClient";
import type { AdminEntity } from "../frame/AdminEntity";

/** What a group's members may do with an entity. The values are those of stored links. */
export type PermissionKey =
  | "group"
  | "swimlane"
  | "swimlane-create"
  | "channel"
  | "invite"
  | "script"
  | "layout"
  | "wiki"
  | "tracker-create"
  | "label-dispatch"
  | "managed"
  | "program-kind"
  | "droplets";

/** Entities of one kind, each of which gives the same permission to the groups that it is linked to. */
export type PermissionBlock = {
  /** Field of the query's answer that lists the entities. */
  list: string;
  permission: PermissionKey;
  title: string;
};

/** Blocks and the question for their links and entities. Pages of entities take these as their `security` option. */
export type SecurityOption = {
  blocks: readonly PermissionBlock[];
  query: AnyDocument;
  /** Entities that have a row in the grid; without it all active ones. */
  filter?: (entity: AdminEntity) => boolean;
  /** Records that can be linked; without it all. */
  check?: (entity: AdminEntity) => boolean;
  /** Stands above the groups of one record. */
  title?: string;
};
