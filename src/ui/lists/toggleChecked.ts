type TreeEntry = { id: string; children?: TreeEntry[] };

/**
 * The checked ids after an entry was checked or unchecked by hand. Its direct children follow it; theirs stay as
 * they are. Ids that the tree doesn't show stay in the list.
 */
export function toggleChecked(checked: readonly string[], entry: TreeEntry, isChecked: boolean): string[] {
  const changed = [entry.id, ...(entry.children ?? []).map(({ id }) => id)];
  return isChecked ? [...new Set([...checked, ...changed])] : checked.filter((id) => !changed.includes(id));
}
