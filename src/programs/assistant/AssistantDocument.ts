/** One message of a story, and how the story goes on. */
export type StoryFrame = {
  message?: { en?: string; ja?: string };
  /** "dispatch": the member can write something down. */
  action?: "message" | "dispatch" | "timer" | (string & {});
  /** "delay": after `param` seconds; "button": after a tap. */
  prompt?: "next" | "delay" | "button" | (string & {});
  /** Seconds, or the text of the button. */
  param?: string;
  tracker?: string;
};

export type AssistantDocument = {
  settings?: { description?: string };
  story?: StoryFrame[];
};
