/** The newest form of each display kind that this client can draw. */
export const displayVersion = 1;

/** Reads "chart:2": a kind and the version of it that the schema asks for. */
export function parseAsClause(clause: string): [kind: string, version?: string] {
  const [kind = "", wanted] = clause.split(":");
  return [kind, wanted];
}

/** The kind to draw; a value whose form is newer than this client shows as it is stored. */
export function displayKindOf(clause: string): string {
  const [kind, wanted] = parseAsClause(clause);
  return Number(wanted ?? displayVersion) > displayVersion ? "raw" : kind;
}
