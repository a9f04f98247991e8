/** What the client takes a file for, whatever its exact format. */
export const FileKind = {
  Document: "document",
  PDF: "pdf",
  Image: "image",
  Video: "video",
  Spreadsheet: "spreadsheet",
  Slides: "slides",
  Audio: "audio",
  Generic: "file",
  Text: "text",
} as const;

export type FileKind = (typeof FileKind)[keyof typeof FileKind];
