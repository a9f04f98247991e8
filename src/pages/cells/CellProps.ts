import type { Stopwatch } from "../../ui/stopwatch/Stopwatch";
import type { LayoutDocument, WizardPage } from "../LayoutDocument";
import type { MarkupCellConfig } from "./MarkupCellConfig";

/** As what cells report to the screen that shows the page. */
export const LayoutCallbackName = {
  Actions: "MarkupActions",
  Compute: "MarkupCompute",
  ScheduleResource: "MarkupScheduleResource",
  /** Brings the dispatches behind a number. */
  Table: "MarkupTable",
} as const;
export type LayoutCallbackName = (typeof LayoutCallbackName)[keyof typeof LayoutCallbackName];

/** What a cell is told about its page. These change rarely; the page's data and shared values come by `usePage`. */
export type PageFrame = {
  layout: LayoutDocument;
  /** The user whom the page is about. What others write there is their own: any member may look at it. */
  context?: string;
  /** The day that the page shows, with the time of day that the screen gave. The same object as long as the day is. */
  date?: Date;
  /** Writes a shared value. `isEntered`: it comes from somebody who fills in the page, and not from the cell itself. */
  updateShared: (key: string, value: unknown, isEntered?: boolean) => void;
  /** Reports to the screen around the page, where that listens. */
  callback?: (name: LayoutCallbackName, value: unknown) => void;
  /** Runs since the page was opened. */
  timer?: Stopwatch;
  /** Of a wizard: the pages by which somebody came, and the one that they see. */
  path?: readonly WizardPage[];
};

/** What every cell gets. `Settings` are the keys of its own kind; all of them can be missing. */
export type CellProps<Settings extends object = object> = PageFrame & {
  cell: MarkupCellConfig & Settings;
  /** The document's `page.scope`. */
  scope?: unknown;
};
