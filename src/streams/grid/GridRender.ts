/** What a cell of a week grid draws. */
export type GridRender = {
  /** "page": a layout page; "stream": white cards; compact cards unless given. */
  widget?: "dispatch" | "page" | "stream" | (string & {});
  /** The layout of "page". */
  id?: string;
};
