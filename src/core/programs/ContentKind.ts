/** What a program gives its members: something to do, or something to know. */
export const ContentKind = {
  Task: "task",
  Information: "information",
} as const;
export type ContentKind = (typeof ContentKind)[keyof typeof ContentKind];
