/** What the buttons of the chat's composer serve. */
export const ComposerFeature = {
  Attachment: 0,
  Images: 1,
  Video: 2,
  Camera: 3,
  Gif: 4,
  Block: 5,
  Keyboard: 6,
  Dispatch: 7,
  AtSearch: 8,
  Send: 9,
  Resize: 10,
  Media: 11,
  Sizer: 12,
  Audio: 13,
  Meeting: 14,
} as const;
export type ComposerFeature = (typeof ComposerFeature)[keyof typeof ComposerFeature];
