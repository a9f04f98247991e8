import type { Dispatch } from "../dispatch/record/Dispatch";
import type { DispatchSourceMeta } from "../dispatch/service/DispatchQueryCache";
import type { LayoutDataSource, LayoutDocument } from "./LayoutDocument";

/** How any screen embeds a page that its org configured. */
export type LayoutPageProps = {
  /** The layout to show: its id, or a query that finds it. Nothing is drawn without one. */
  id?: string | null;
  /** The page's day, for its questions and its cells. */
  date?: Date | string | null;
  /** The user whom the page is about; the signed-in one unless given. */
  context?: string | null;
  /** The page scrolls by itself, in the height that the shell leaves. */
  scroll?: boolean;
  /** Values that the page's cells share from the start; `updateShared` hears of their changes. */
  shared?: Record<string, unknown>;
  updateShared?: (key: string, value: unknown) => void;
  /** Dispatches that the cells can use as "$store"; a new digest marks a new list. */
  dispatchStore?: Dispatch[];
  dispatchStoreDigest?: string;
  onLoad?: (document: LayoutDocument) => void;
  onData?: (list: Dispatch[], source: LayoutDataSource, meta: DispatchSourceMeta) => void;
  title?: (title: string, subtitle?: string) => void;
  /** Hears what the cells report, as that the page can be closed. */
  callback?: (name: string, value?: unknown) => void;
  /** A cell asks for another day. */
  changeDate?: (date: Date) => void;
};
