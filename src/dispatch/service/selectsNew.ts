import { AppContext } from "../../core/server/AppContext";
import { todayHere } from "../../core/support/dates/calendarDay";
import type { Dispatch } from "../record/Dispatch";
import type { DispatchAnswer } from "./dispatchAnswers";
import { isOfLastYear } from "./followsToday";

type Question = Pick<DispatchAnswer, "query"> & Partial<DispatchAnswer>;

type Clause = {
  words: RegExp;
  holds: (dispatch: Dispatch, names: readonly string[], people: ReadonlySet<string | null>) => boolean;
};

const isOfTracker = ({ trackerId, trackerHandle }: Dispatch, names: readonly string[]) =>
  names.some((name) => name === trackerId || name === trackerHandle);

/** Whom it has selected before is one of them. */
const isAmongThem: Clause["holds"] = ({ userId }, _, people) => Boolean(userId) && people.has(userId!);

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
    holds: (dispatch, names, people) =>
      isAmongThem(dispatch, names, people) ||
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

export const isNewestFirst = (query: string) => /\bdesc\b/i.test(query) || !/\bfrom\b/i.test(query);
export const isByDay = (query: string) => !/\b(?:asc|desc) +(?:created|updated)\b/i.test(query);

/**
 * Whether a dispatch that was just written belongs to an answer. "unsure" where only the server can tell: whom the query
 * means, and what it selects by other words than the usual ones.
 */
export function selectsNew(question: Question): (dispatch: Dispatch) => "yes" | "no" | "unsure" {
  const { query, startDate, endDate, dispatches = [], isWhole } = question;
  const people = new Set([...(question.people ?? []), ...dispatches.map(({ userId }) => userId ?? null)]);
  let words = query.replace(/\$context/gi, () => AppContext.userId);
  const read = (clauses: readonly Clause[]) =>
    clauses.flatMap((clause) => {
      const found = [...words.matchAll(clause.words)];
      words = words.replace(clause.words, " ");
      return found.map(([, names = ""]) => {
        const list = names.split(/\s*,\s*/);
        return (dispatch: Dispatch) => clause.holds(dispatch, list, people);
      });
    });
  const ofReaders = read(readers);
  const ofTrackers = read(trackers);
  if (words.replace(range, " ").replace(others, "") !== "") return () => "unsure";

  // What is older than the last entry may stand on the next page, or behind the limit.
  const last = !isWhole && isNewestFirst(query) && isByDay(query) ? dispatches.at(-1)?.when : undefined;
  // The platform's day may be another one.
  const today = isOfLastYear(query) && todayHere();
  const isOfAnyTime = /\ball time\b/i.test(query);
  const isInTime = ({ when }: Dispatch) =>
    (!last || when >= last) &&
    (isOfAnyTime || when === today || ((startDate ?? when) <= when && when <= (endDate ?? when)));
  return (dispatch) => {
    if (!isInTime(dispatch) || !ofTrackers.every((holds) => holds(dispatch))) return "no";
    return ofReaders.some((holds) => holds(dispatch)) ? "yes" : "unsure";
  };
}
