import type { DispatchBlock } from "../record/DispatchBlock";
import type { DispatchSecurity } from "../record/DispatchSecurity";
import type { BodyRequirement } from "./BodyRequirement";

/** Who reads an entry at first, and between which levels its author may choose, as long as an org sets nothing else. */
export const securityDefaults = { setting: "org", min: "public", max: "private" } as const;

/** A layout page that stands in for a part of the tracker's own display. */
type TrackerLayoutRef = {
  /** A layout's id, or the place of one in the entry's values, as "$.layout". */
  id?: string;
  /** The page is used only where this condition holds. */
  condition?: string;
};

/** What an org sets for a tracker as a whole. What is missing means the first thing said below. */
export type TrackerOptions = {
  /** What the tracker is for, where the schema itself doesn't say it. */
  description?: string;
  /** "yes" */
  showTitle?: "yes" | "no";
  /** "optional" */
  body?: BodyRequirement;
  /** "no"; "yes" fills an entry with what is known about the user. */
  fetchData?: "yes" | "no";
  /** "date": only the day can be chosen; "choice": one of a few days. */
  dateConfig?: "date" | "date-time" | "date-time-active" | "readonly" | "choice";
  /** The days for "choice": "today", or how far they are away, as "-1 d" or "+2 w". */
  dateConfigDetail?: string[];
  /** "show" */
  emptyValues?: "show" | "hide";
  /** `securityDefaults` */
  security?: { setting?: DispatchSecurity | "disabled"; min?: DispatchSecurity; max?: DispatchSecurity };
  /** "all" */
  trackerSelection?: "linked" | "all" | "locked" | "none";
  /** "all" */
  swimlaneSelection?: "linked" | "selected" | "locked" | "all" | "none";
  /** Handle of the swimlane for "selected". */
  swimlaneApply?: string;
  /** "available" */
  userDirectory?: "hide" | "available" | "enabled" | "dropdown" | "rule";
  /** Whom the dropdown offers. */
  userQuery?: string;
  /** Who sees the directory with "rule". */
  userCondition?: string;
  /** "available" */
  requireResponse?: "hide" | "available" | "enabled";
  requireResponseApply?: "confirm" | "answer" | "response";
  requireResponseTracker?: string;
  displayLayout?: TrackerLayoutRef;
  entryLayout?: TrackerLayoutRef;
  welcomeLayout?: TrackerLayoutRef;
  /** "hide" */
  participants?: { setting?: "hide" | "available" | "rule"; rule?: string };
  /** "hide" */
  linkedDispatch?: { action?: "hide" | "open" | "edit"; message?: string };
  /** Who may edit an entry: its author, but not the user whom it is about. */
  edit?: { author?: boolean; user?: boolean };
  /** "show" */
  toolbar?: "show" | "media" | "hide" | "none";
  /** What the text of an entry begins with. */
  blocks?: Partial<DispatchBlock>[];
  /** Handles of the trackers and swimlanes that the editor offers. */
  trackers?: string[];
  swimlanes?: string[];
  /** When a panel of the form counts as done. */
  groupConfig?: { group?: string; complete?: string }[];
  /** Of the cards of its entries. */
  cardBackground?: string;
  /** Whether an opened entry shows whose it is; it does unless this says otherwise. */
  header?: { open?: boolean };
  /** Style class of the values table's border; "border". */
  metricBorder?: string;
};
