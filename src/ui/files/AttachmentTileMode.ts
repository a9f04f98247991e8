/** How the file row of an attachment is shown. */
export const AttachmentTileMode = { Plain: "plain", Wrapped: "wrapped" } as const;

export type AttachmentTileMode = (typeof AttachmentTileMode)[keyof typeof AttachmentTileMode];
