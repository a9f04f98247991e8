import { grouped } from "../../core/support/documents/grouped";

type ChildOrg = { id: string | null; name: string | null; parentId: string | null };

export type ChildOrgNode = { id: string; name: string; children: ChildOrgNode[] };

/** The orgs below a parent, each with those below it, by name. Orgs whose parent isn't known have no place in it. */
export function childOrgTree(orgs: readonly ChildOrg[], parentId: string): ChildOrgNode[] {
  const byParent = grouped(orgs, (org) => org.parentId);
  const below = (id: string): ChildOrgNode[] =>
    (byParent.get(id) ?? [])
      .map((org) => ({ id: org.id!, name: org.name || "----", children: below(org.id!) }))
      .sort((one, other) => one.name.toLowerCase().localeCompare(other.name.toLowerCase()));
  return below(parentId);
}
