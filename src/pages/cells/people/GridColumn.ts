import type { Dispatch } from "../../../dispatch/record/Dispatch";
import type { UserRecord } from "../../../people/users/UserRecord";
import type { AttributeLine, AttributeValuesProps } from "./AttributeValues";

/** What a column of the people's grid shows of each person. */
export type GridColumn = {
  /** "metrics", "images", "dispatch" or "attributes"; the other keys belong to one of them. */
  render?: string;
  /** In px. */
  width?: number;
  /** Handles of the trackers whose entries count. */
  trackers?: string[];

  /** Metrics: label and type of each value, by its path. */
  show?: Record<string, [label: string, type?: "boolean" | "array"]>;

  /** Images: only those of the last entries. */
  takeRight?: number;
  /** Of a picture, in px. */
  contentWidth?: number;
  styles?: string;

  /** Dispatch: the pattern in which an entry's day and the wanted day have to be the same; by itself the day. */
  match?: string;
  /** How far from now the wanted day is, as "-1 day". */
  period?: string;
  title?: string;
  /** The tracker of the entry that can be added where there is none. */
  createTracker?: string;

  attributes?: AttributeLine[];
};

export type GridColumnProps = {
  column: GridColumn;
  user: UserRecord;
  /** The person's entries of the column's trackers. */
  dispatches: readonly Dispatch[];
  /** What the org keeps about the person, once that is known. */
  data?: AttributeValuesProps["data"];
};
