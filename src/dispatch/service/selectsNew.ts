import { AppContext } from "../../core/server/AppContext";
import { todayHere } from "../../core/support/dates/calendarDay";
import type { Dispatch } from "../record/Dispatch";
import { isOfLastYear } from "./followsToday";

type Question = {
  query: string;
  /** The days that the server understood it to cover. */
  startDate?: string | null;
  endDate?: string | null;
  /** What it has selected so far. */
  dispatches?: readonly Dispatch[];
  /** Ids of people who are known to be among those whom it means. */
  people?: readonly string[];
};

type Clause = {
  words: RegExp;
  holds: (dispatch: Dispatch, names: readonly string[], question: Question) => boolean;
};

const isOfTracker = ({ trackerId, trackerHandle }: Dispatch, names: readonly string[]) =>
  names.some((name) => name === trackerId || name === trackerHandle);

/** Whom it has selected before is one of them. */
const isAmongThem: Clause["holds"] = ({ userId }, _, { dispatches = [], people = [] }) =>
  Boolean(userId) && (people.includes(userId!) || dispatches.some((other) => other.userId === userId));

const readers: readonly Clause[] = [
  { words: /\ball users?\b/gi, holds: ({ userId }) => Boolean(userId) },
  {
    words: /\bcurrent user\b(?! +(?:cohort|program|follow))/gi,
    holds: ({ userId }) => userId === AppContext.userId,
  },
  { words: /\bcurrent author\b/gi, holds: ({ authorId }) => authorId === AppContext.userId },
  { words: /\bgiven users? *\[([^[\]]*)\]/gi, holds: ({ userId }, ids) => ids.includes(userId ?? "") },
  {
    words: /\bgiven groups? *\[([^[\]]*)\]/gi,
    holds: (dispatch, names, question) =>
      isAmongThem(dispatch, names, question) ||
      (dispatch.userId === AppContext.userId && AppContext.groups.some((name) => names.includes(name))),
  },
  {
    words:
      /\b(?:current user +(?:cohort|program|follow\w*)|given (?:user-labels?|programs?|cohorts?) *\[[^[\]]*\])/gi,
    holds: isAmongThem,
  },
  { words: /\ball swimlanes?\b/gi, holds: ({ swimlaneId }) => Boolean(swimlaneId) },
];
const trackers: readonly Clause[] = [
  { words: /\bno trackers?\b/gi, holds: ({ trackerId }) => !trackerId },
  { words: /\bgiven trackers? *\[([^[\]]*)\]/gi, holds: isOfTracker },
  { words: /\bexcept trackers? *\[([^[\]]*)\]/gi, holds: (dispatch, names) => !isOfTracker(dispatch, names) },
];
const range =
  /\bfrom +(?:all time|[\w+-]+(?: +(?!(?:all|given|except|current|asc|desc|limit|where|status)\b)[\w+-]+)*)/gi;
const others =
  /\ball (?:trackers?|security)\b|\b(?:asc|desc)\b(?: +(?:when|created|updated)\b)?|\blimit +\d+|[\s,]/gi;

function compare(question: Question, dispatch: Dispatch) {
  const { query, startDate, endDate } = question;
  let words = query.replace(/\$context/gi, () => AppContext.userId);
  const check = (clauses: readonly Clause[]) =>
    clauses.flatMap((clause) => {
      const found = [...words.matchAll(clause.words)];
      words = words.replace(clause.words, " ");
      return found.map(([, names = ""]) => clause.holds(dispatch, names.split(/\s*,\s*/), question));
    });
  const isForReaders = check(readers).some(Boolean);
  const isOfTrackers = check(trackers).every(Boolean);
  const isUnderstood = words.replace(range, " ").replace(others, "") === "";
  const { when } = dispatch;
  // The platform's day may be another one.
  const isOfToday = isOfLastYear(query) && when === todayHere();
  const isInTime =
    isOfToday || /\ball time\b/i.test(query) || ((startDate ?? when) <= when && when <= (endDate ?? when));
  return { isUnderstood, isOfTrackers, isSelected: isForReaders && isOfTrackers && isInTime };
}

/**
 * Whether a dispatch that was just written belongs to an answer. Where the query has other words than the usual ones
 * only the server can tell, and the dispatch waits for that.
 */
export function selectsNew(question: Question, dispatch: Dispatch): boolean {
  const { isUnderstood, isSelected } = compare(question, dispatch);
  return isUnderstood && isSelected;
}

/** Whether a query surely leaves out all dispatches of this one's tracker, or all that have none. */
export function leavesOut(question: Question, dispatch: Dispatch): boolean {
  const { isUnderstood, isOfTrackers } = compare(question, dispatch);
  return isUnderstood && !isOfTrackers;
}
