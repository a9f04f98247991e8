/** The newest form of each display kind that this client can draw. */
export const displayVersion = 1;

/** Reads "chart:2": a kind and the version of it that the schema asks for. */
export function parseAsClause(clause: string): [kind: string, version?: string] {
  const [kind = "", wanted] = clause.split(":");
  return [kind, wanted];
}
