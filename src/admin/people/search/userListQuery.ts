import { EntityQuery } from "../../../core/server/EntityQuery";

export const userFields = ["any", "first", "last", "email", "phone", "timezone", "id"] as const;
export const userStatuses = ["active", "any", "retired"] as const;

export type UserQuestion = {
  field: (typeof userFields)[number];
  status: (typeof userStatuses)[number];
  text: string;
  /** How many are read at first. */
  first?: number;
};

/** The question for the people of an org. */
export function userListQuery({ field, status, text }: UserQuestion): string {
  const by = field === "first" || field === "last" ? "starts" : "contains";
  const filter = /[^'‘’\\\s]/.test(text) ? ` filter ${EntityQuery.test(field, by, text)}` : "";
  return `all users status=${status}${filter}`;
}
