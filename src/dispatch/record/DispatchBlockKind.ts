/**
 * Gives the block kinds as constants and, under the same name, as a union of their strings.
 */
export const DispatchBlockKind = {
  Header: "header",
  Text: "text",
  Quote: "blockquote",
  Attachment: "attachment",
  Note: "note",
  Upload: "upload",
} as const;
export type DispatchBlockKind = (typeof DispatchBlockKind)[keyof typeof DispatchBlockKind];
