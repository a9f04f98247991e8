/** The single values of an entry that are others than before, each with the names that lead to it. */
export function changedValues(entry: object, before: unknown, path = ""): [name: string, text: string][] {
  return Object.entries(entry).flatMap(([key, value]) => {
    const earlier = Object(before)[key];
    if (JSON.stringify(value) === JSON.stringify(earlier)) return [];
    const name = path + (Array.isArray(entry) ? Number(key) + 1 : key);
    if (typeof value === "object" && value !== null) return changedValues(value, earlier, `${name} › `);
    return [[name, String(value ?? "---")]];
  });
}
