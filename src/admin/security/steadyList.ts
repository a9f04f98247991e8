/**
 * For a list that is read anew while somebody gives rights in it. What was there keeps its place, also when it is gone, and
 * what is new comes last: the next press would hit another entry otherwise.
 */
export function steadyList<Entry extends { id: string }>(): (entries: readonly Entry[]) => Entry[] {
  const known = new Map<string, Entry>();
  return (entries) => {
    for (const entry of entries) known.set(entry.id, entry);
    return [...known.values()];
  };
}
