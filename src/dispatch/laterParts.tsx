import LaterPart from "../ui/later/LaterPart";
import type { Dispatch } from "./record/Dispatch";

export type LayoutPageProps = {
  id: string;
  /** The user whom the page is about. */
  context?: string | null;
  date?: string;
  /** False: the page doesn't scroll by itself. */
  scroll?: boolean;
  /** Values that the page's cells share; `updateShared` hears of their changes. */
  shared?: Record<string, unknown>;
  updateShared?: (key: string, value: unknown) => void;
  /** Dispatches that the cells can use; a new digest marks a new list. */
  dispatchStore?: Dispatch[];
  dispatchStoreDigest?: string;
};
type JoinMeetingButtonProps = {
  meetingId: string;
  title?: string;
  start?: string | null;
  end?: string | null;
};

// What trackers show of parts that this version lacks. Building one replaces its line by a lazy import.
export const LayoutPage = (_: LayoutPageProps) => <LaterPart name="This page" />;
export const JoinMeetingButton = (_: JoinMeetingButtonProps) => <LaterPart name="Joining the call" />;
