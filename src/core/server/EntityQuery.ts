/** A text in the server's query language; the server alone reads it. */
export type EntityQuery = string;

export const EntityQuery = {
  id: (id: string): EntityQuery => `id:${id}`,
  handle: (handle: string): EntityQuery => `@${handle}`,

  /** An id becomes a question for that record; any other text is a question already, also one that names an id. */
  item: (idOrQuery: string): EntityQuery =>
    /^[0-9a-f-]{36}/.test(idOrQuery) ? EntityQuery.id(idOrQuery) : idOrQuery,

  /**
   * A test of a person's field for what somebody typed. The language has no way to write a quote within a text, and
   * phones write curly ones, so what stands on both sides is looked for by itself: O'Brien is somebody with an "O" and
   * a "Brien".
   */
  test(field: string, by: "contains" | "starts" | "is", typed: string): EntityQuery {
    const [first = "", ...others] = typed
      .trim()
      .split(/['‘’\\]/)
      .filter((part) => part.trim());
    const start = by === "is" && others.length > 0 ? "contains" : by;
    return [`${field} ${start} '${first}'`, ...others.map((part) => `${field} contains '${part}'`)].join(
      " and ",
    );
  },
};
