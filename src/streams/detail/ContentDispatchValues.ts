/** What a content run writes into the values of the dispatch that it ends with. */
export type ContentDispatchValues = {
  contentId?: string;
  /** "direct": the content led straight to the editor, and there is nothing to play again. */
  contentSchema?: string;
  contentHandle?: string;
  contentProgram?: string;
  contentTracker?: string;
  contentStep?: unknown;
  contentTitle?: string;
  /** The choice made in a chooser. */
  selected?: unknown;
  /** How long the run took. */
  seconds?: number;
};
