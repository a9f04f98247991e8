/** The glyphs of the composers' buttons. */
export const ComposerIcon = {
  Font: "fal fa-font",
  Video: "fal fa-video",
  Camera: "fal fa-camera",
  Clock: "fal fa-clock",
  Meeting: "fal fa-webcam",
  User: "fal fa-user",
  Reply: "fal fa-reply",
  Library: "fal fa-image",
  Plus: "fal fa-plus",
  Dispatch: "fal fa-paper-plane",
  AtSign: "fal fa-at",
  Expand: "fal fa-expand-alt",
  Shrink: "fal fa-compress-alt",
  Media: "fal fa-plus",
  Gif: "fal fa-film-alt",
  Paperclip: "fal fa-paperclip",
  Audio: "fal fa-waveform",
  Fileplus: "fal fa-plus-circle",
} as const;
/**
 * The union of the class strings themselves. Plus and Media are the same string, so a lookup by
 * icon, as in composerLabels, cannot tell them apart and gives both the label "Add file".
 */
export type ComposerIcon = (typeof ComposerIcon)[keyof typeof ComposerIcon];
