import type { Dispatch } from "../record/Dispatch";
import type { DisplayProperty } from "./DisplayProperty";

/** One value of a tracker entry on its way to the screen. */
export type ShownValue = {
  property: DisplayProperty;
  value: unknown;
  label: string;
  dispatch: Dispatch;
};
