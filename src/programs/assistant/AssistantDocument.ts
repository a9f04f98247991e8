import { listOf, record, text } from "../../core/support/documents/documentShape";

/** One message of a story, and how the story goes on. */
export type StoryFrame = {
  message?: { en?: string };
  /** "dispatch": the member can write something down. */
  action?: string;
  /** "delay": after `param` seconds; "button": after a tap. */
  prompt?: string;
  /** Seconds, or the text of the button. */
  param?: string;
  tracker?: string;
};

export type AssistantDocument = {
  settings?: { description?: string };
  story?: StoryFrame[];
};

const message = record<NonNullable<StoryFrame["message"]>>({ en: text });
const frame = record<StoryFrame>({ message, action: text, prompt: text, param: text, tracker: text });
const shape = record<AssistantDocument>({ settings: record({ description: text }), story: listOf(frame) });

export const readStory = (document: unknown): AssistantDocument | undefined => shape(document, "story");
