import type { DropletEntry } from "./DropletService";

/** The columns of a droplet, each with its title. */
export const dropletColumns = [
  { field: "name", title: { id: "admin.form.title", defaultMessage: "Title" } },
  { field: "content", title: { id: "admin.form.body", defaultMessage: "Content" } },
  { field: "rule", title: { id: "admin.form.rule", defaultMessage: "Rule" } },
] as const;

export type DropletColumn = (typeof dropletColumns)[number]["field"];
export type DropletText = Record<DropletColumn, string>;
export type DropletSort = { by: DropletColumn; isDescending: boolean };

export const textOf = (entry?: Partial<DropletEntry>): DropletText => ({
  name: entry?.name ?? "",
  content: entry?.content ?? "",
  rule: entry?.rule ?? "",
});

export const isSameText = (one: DropletText, other: DropletText): boolean =>
  dropletColumns.every(({ field }) => one[field] === other[field]);

/** The rows that have the searched text in one of their columns. */
export function matchingRows(rows: readonly DropletEntry[], search = ""): readonly DropletEntry[] {
  const wanted = search.trim().toLowerCase();
  if (!wanted) return rows;
  return rows.filter((row) => dropletColumns.some(({ field }) => row[field]?.toLowerCase().includes(wanted)));
}

/** By a column in the order of the language, in which "Day 10" comes after "Day 9"; else as the server has them. */
export function sortedRows(
  rows: readonly DropletEntry[],
  sort: DropletSort | undefined,
  language: string,
): readonly DropletEntry[] {
  if (!sort) return rows;
  const { compare } = new Intl.Collator(language, { numeric: true });
  const direction = sort.isDescending ? -1 : 1;
  return [...rows].sort((one, other) => direction * compare(one[sort.by] ?? "", other[sort.by] ?? ""));
}
