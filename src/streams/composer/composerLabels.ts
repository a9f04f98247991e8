import type { MessageDescriptor } from "react-intl";
import { ComposerIcon } from "./ComposerIcon";

/** What a button does, for those who don't see its glyph, and in its tooltip. */
export const composerLabels: Partial<Record<string, MessageDescriptor>> = {
  [ComposerIcon.Font]: { id: "composer.format", defaultMessage: "Heading or text" },
  [ComposerIcon.Video]: { id: "attachment.video", defaultMessage: "Record video" },
  [ComposerIcon.Camera]: { id: "attachment.photo", defaultMessage: "Take photo" },
  [ComposerIcon.Meeting]: { id: "attachment.meeting", defaultMessage: "Start meeting" },
  [ComposerIcon.Library]: { id: "attachment.library", defaultMessage: "Attach from library" },
  [ComposerIcon.Plus]: { id: "attachment.file", defaultMessage: "Add file" },
  [ComposerIcon.Dispatch]: { id: "composer.send", defaultMessage: "Send" },
  [ComposerIcon.AtSign]: { id: "composer.mention", defaultMessage: "Mention somebody" },
  [ComposerIcon.Expand]: { id: "composer.expand", defaultMessage: "More room" },
  [ComposerIcon.Shrink]: { id: "composer.shrink", defaultMessage: "Less room" },
  [ComposerIcon.Gif]: { id: "attachment.gif", defaultMessage: "Animated GIF" },
  [ComposerIcon.Paperclip]: { id: "attachment.file", defaultMessage: "Add file" },
  [ComposerIcon.Audio]: { id: "composer.audio", defaultMessage: "Record audio" },
  [ComposerIcon.Fileplus]: { id: "attachment.file", defaultMessage: "Add file" },
};
