import type { ContentKind } from "./ContentKind";

/** Texts such as "period:P3D" or "match:YYYY-WW" that keep something closed until its time. */
export type UnlockRule = string;

/** Whom locks apply to: under "users" admins see everything. */
export type LockScope = "everyone" | "users" | (string & {});

/** Turns a date into a place in a rotation: its number in the format `query`, modulo `count`. */
export type SeriesMode = { query?: string; count?: number; hash?: string };

/** What a task is, and how it counts as done. */
export type ProgramVariant = {
  handle: string;
  title?: string;
  description?: string;
  kind?: ContentKind;
  /** Condition under which the task is there. */
  rule?: string;
  /** Trackers whose entries complete the task. */
  filter?: string | string[];
  /** The format in which an entry's day must equal the task's; "*" takes entries of any day. */
  dateMatch?: string;
  lock?: UnlockRule;
  action?: "dispatch" | "wiki" | "form" | "maintenance" | (string & {});
  tracker?: string;
  values?: Record<string, unknown>;
  actionId?: string;
  maintenance?: SeriesMode & { digits?: number; handleBase?: string; id?: string };
  /** "now": the task is done for today, whichever day it is started from. */
  useDate?: string;
};

export type ProgramTaskItem = {
  /** Handle of a variant. */
  variant?: string;
  title?: string;
  subtitle?: string;
  taskImage?: { url?: string };
  taskIcon?: string;
  taskIconComplete?: string;
  /** Of grouped tasks: how often, and on which days. */
  count?: number;
  cronMask?: string;
};

/** Something with tasks: a day, or what comes before the first one. */
export type TaskContainer = {
  /** The content that the tasks play. */
  id?: string;
  single?: (ProgramTaskItem | null)[];
  grouped?: (ProgramTaskItem | null)[];
};

export type ProgramDayEntry = TaskContainer & {
  title?: string;
  singleTitle?: string;
  groupTitle?: string;
  cardImage?: { url?: string };
  gradientStart?: string;
  gradientEnd?: string;
};

export type ProgramStatRow = {
  icon?: string;
  title?: string;
  /** Handles or ids of what is counted. */
  trackers?: string[];
  /** The one of older plans. */
  tracker?: string;
  format?: string;
  progress?: "days" | (string & {});
  expression?: string;
};

/** The plan that an org wrote for a kind of program. */
export type ProgramBaseDocument = {
  /** The first entry belongs to the start date. */
  days?: (ProgramDayEntry | null)[];
  pre?: TaskContainer;
  variants?: ProgramVariant[];
  program?: {
    title?: string;
    lock?: UnlockRule;
    lockFor?: LockScope;
    dashboard?: Record<string, string>;
  };
  options?: {
    mode?: SeriesMode;
    cards?: { format?: string; path?: string };
    dispatch?: { query?: string; period?: string };
  };
  stats?: ProgramStatRow[];
  dataSources?: { id?: string; query?: string }[];
};

export const variantFromHandle = (
  program: { jsonBase?: unknown } | null | undefined,
  handle: string | undefined,
): ProgramVariant | undefined =>
  variantFromHandleFromList((program?.jsonBase as ProgramBaseDocument | undefined)?.variants, handle);

export const variantFromHandleFromList = (
  variants: readonly ProgramVariant[] | null | undefined,
  handle: string | undefined,
): ProgramVariant | undefined => variants?.find((variant) => variant?.handle === handle);
