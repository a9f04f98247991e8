import type { DispatchBlockKind } from "./DispatchBlockKind";

/** One piece of a dispatch's body. */
export type DispatchBlock = {
  id: string;
  kind: DispatchBlockKind;
  /** Text or HTML; of an attachment its id. */
  content: string;
  // The editor's own, which it removes before it stores the list.
  /** Shown in an empty block, and the end of its message id "dispatch.block.…". */
  placeholder?: string;
  focus?: boolean;
};
