import { grouped } from "../../core/support/documents/grouped";
import { isMissing } from "../../core/support/documents/isMissing";
import { compareText } from "../../core/support/texts/texts";
import type { AdminEntity } from "./AdminEntity";
import type { EntityListOptions } from "./EntityPage";

export type TreeNode = {
  id: string;
  name: string;
  parent?: string | null;
  children: readonly TreeNode[];
  /** False for a bucket, which stands for no record. */
  hasObject?: false;
};

export function entityTree(
  entities: readonly AdminEntity[],
  { filter, tree }: EntityListOptions,
): TreeNode[] {
  const listed = filter ? entities.filter(filter) : entities;
  return tree?.by ? buildTreeByClassification(listed, tree.by) : buildTree(listed);
}

/** Records whose parent isn't listed are no part of the tree; searching finds them. */
function buildTree(entities: readonly AdminEntity[]): TreeNode[] {
  const childrenOf = grouped(entities, ({ parent }) => parent);
  const level = (of: string | null): TreeNode[] =>
    (childrenOf.get(of) ?? []).map(({ id, name, parent }) => ({
      id,
      name: name ?? "",
      parent,
      children: level(id),
    }));
  return level(null);
}

/** A bucket for each value of the field, with the records that have it. */
function buildTreeByClassification(entities: readonly AdminEntity[], field: string): TreeNode[] {
  const bucketOf = (entity: AdminEntity) =>
    isMissing(entity[field]) ? "No classification" : String(entity[field]);
  return [...grouped(entities, bucketOf)]
    .sort(([one], [other]) => compareText(one, other))
    .map(([bucket, members]) => ({
      id: bucket,
      name: bucket,
      hasObject: false,
      children: members
        .map(({ id, name }) => ({ id, name: name ?? "", parent: bucket, children: [] }))
        .sort((one, other) => compareText(one.name, other.name)),
    }));
}

/** The node and those above it, from the root; empty when it isn't in the tree. */
export function pathTo(id: string, nodes: readonly TreeNode[]): TreeNode[] {
  for (const node of nodes) {
    const below = node.id === id ? [] : pathTo(id, node.children);
    if (node.id === id || below.length) return [node, ...below];
  }
  return [];
}

/** How many these are, with all that is below them. */
export const countNodes = (nodes: readonly TreeNode[]): number =>
  nodes.reduce((count, { children }) => count + 1 + countNodes(children), 0);
