/** What a block may ask of the list that it stands in. */
export type BlockControl = {
  /** Somebody is to write here now, from that end or place on. */
  caret?: "start" | "end" | number;
  isLast: boolean;
  change: (content: string) => void;
  /** Somebody writes here. */
  enter: () => void;
  addAfter: () => void;
  /** To the text before or after this one. */
  move: (step: -1 | 1) => void;
  removeEmpty: () => void;
  /** Puts this text behind the one before it. */
  joinBefore: () => void;
  remove: () => void;
};
