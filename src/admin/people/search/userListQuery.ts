export const userFields = ["any", "first", "last", "email", "phone", "timezone", "id"] as const;
export const userStatuses = ["active", "any", "retired"] as const;

export type UserQuestion = {
  field: (typeof userFields)[number];
  status: (typeof userStatuses)[number];
  text: string;
  /** The place behind which the wanted page begins. */
  after?: string;
};

/**
 * The question for the people of an org. The query language has no way to write a quote within a text, so what stands
 * on both sides of one is looked for by itself: O'Brien is somebody with an "O" and a "Brien".
 */
export function userListQuery({ field, status, text }: UserQuestion): string {
  const parts = text.split(/['\\]/).filter((part) => part.trim());
  const begins = field === "first" || field === "last";
  const tests = parts.map(
    (part, index) => `${field} ${begins && index === 0 ? "starts" : "contains"} '${part}'`,
  );
  return `all users status=${status}${tests.length > 0 ? ` filter ${tests.join(" and ")}` : ""}`;
}
