/** How a related person stands to a member, as sent and stored. */
export const RelationKind = {
  Parent: "parent",
  Child: "child",
  Spouse: "spouse",
  Extended: "extended-family",
  Sibling: "sibling",
} as const;

export type RelationKind = (typeof RelationKind)[keyof typeof RelationKind];
