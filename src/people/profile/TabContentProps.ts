/** What every kind of profile tab gets. */
export type TabContentProps<Options = object> = {
  /** The height, as a style length. */
  margin: string;
  /** Whose profile it is. */
  id: string;
  /** What the org set for this tab. */
  options: Options;
  /** To be called when something was saved that other places of the profile show as well. */
  onEdit: () => void;
};
