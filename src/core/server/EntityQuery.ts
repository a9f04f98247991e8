/** A text in the server's query language; the server alone reads it. */
export type EntityQuery = string;

export const EntityQuery = {
  id: (id: string): EntityQuery => `id:${id}`,
  handle: (handle: string): EntityQuery => `@${handle}`,

  /** An id becomes a question for that record; any other text is a question already, also one that names an id. */
  item: (idOrQuery: string): EntityQuery =>
    /^[0-9a-f-]{36}/.test(idOrQuery) ? EntityQuery.id(idOrQuery) : idOrQuery,
};
