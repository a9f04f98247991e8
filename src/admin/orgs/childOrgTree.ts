type ChildOrg = { id: string | null; name: string | null; parentId: string | null };

export type ChildOrgNode = { id: string; name: string; children: ChildOrgNode[] };

/** The orgs below a parent, each with those below it, by name. Orgs whose parent isn't known have no place in it. */
export function childOrgTree(orgs: readonly ChildOrg[], parentId: string): ChildOrgNode[] {
  const byParent = new Map<string | null, ChildOrg[]>();
  for (const org of orgs) byParent.set(org.parentId, [...(byParent.get(org.parentId) ?? []), org]);
  const below = (id: string): ChildOrgNode[] =>
    (byParent.get(id) ?? [])
      .map((org) => ({ id: org.id!, name: org.name || "----", children: below(org.id!) }))
      .sort((one, other) => one.name.toLowerCase().localeCompare(other.name.toLowerCase()));
  return below(parentId);
}
