import type { Dispatch } from "../dispatch/record/Dispatch";
import type { LayoutCallbackName } from "./cells/CellProps";
import type { OnSourceData } from "./host/usePageSources";
import type { LayoutDocument } from "./LayoutDocument";

/** How any screen embeds a page that its org configured. */
export type LayoutPageProps = {
  /** The layout to show: its id, or a query that finds it. Nothing is drawn without one. */
  id?: string | null;
  /** The page's day, for its questions and its cells. "today" goes with the calendar, any other one stays. */
  date?: Date | string | null;
  /** The user whom the page is about. Without one its questions are about the signed-in person. */
  context?: string | null;
  /** The page scrolls by itself, in the height that the shell leaves. */
  scroll?: boolean;
  /** Values that the page's cells share from the start; `updateShared` hears of their changes, and who made them. */
  shared?: Record<string, unknown>;
  updateShared?: (key: string, value: unknown, isEntered?: boolean) => void;
  /** Dispatches that the cells can use as "$store", null while they aren't known; a new digest marks a new list. */
  dispatchStore?: Dispatch[] | null;
  dispatchStoreDigest?: string;
  onLoad?: (document: LayoutDocument) => void;
  /** Hears every answer to one of the page's questions. */
  onData?: OnSourceData;
  title?: (title: string, subtitle?: string) => void;
  /** Hears what the cells report: "close" when the page can be closed, or the dispatches behind a tapped number. */
  callback?: (name: LayoutCallbackName, value: unknown) => void;
};
