/** The first part of a MIME type, by which screens choose how to show an attachment. */
export const AttachmentKind = {
  Image: "image",
  Video: "video",
  Audio: "audio",
  Application: "application",
  Text: "text",
} as const;

export type AttachmentKind = (typeof AttachmentKind)[keyof typeof AttachmentKind];
