import { dayjs, dayOf, machineFormat } from "../../core/support/dates/dates";

const names = /\[[^[\]]*]|'[^']*'|"[^"]*"/g;
const days = /\b(?:from|past|future|today|all time)\b|\d{4}-\d|[+-] *\d/i;
const anyDay = /\bgiven (?:dispatch|batch)\b(?!-)/i;
/** Whose dispatches, what stands in them, and how many in which order. Days have their place after the first part. */
const clauses = /^(.*?)(\bwhere\b.*?)?(?:\b(?:asc|desc|limit|status)\b.*)?$/is;
const limit = /\blimit\s+(\d+)/i;

/** Those of tomorrow come first in an answer, and would take the places of what was written. */
const roomForPlans = 100;

/** Without the names in it, which may be words of the language, too. Each word keeps its place. */
const wordsOf = (query: string) => query.replace(names, (name) => " ".repeat(name.length));

/** Whether a question leaves it to the platform which days it is about: the last year then, newest first. */
export function isOfLastYear(query: string): boolean {
  const words = wordsOf(query).trim();
  return /^(?:all \w|current|given|except)/i.test(words) && !days.test(words) && !anyDay.test(words);
}

const named = /\d{4}-[\da-z-]+/gi;

/** Whether the same question selects other dispatches tomorrow. */
export function followsToday(query: string): boolean {
  const words = wordsOf(query);
  if (isOfLastYear(query) || /\b(?:past|future|today)\b/i.test(words)) return true;
  if (anyDay.test(words) || /^id:/.test(words)) return false;
  // "2024-03-05 to +28 days" counts from the day before it.
  return /[+-] *\d/.test(words.replace(named, "")) && !/\d{4}-[\da-z-]+ +to +[+-]/i.test(words);
}

/** The latest day that it was anywhere in the world. */
const latestDay = (moment?: string) => machineFormat(dayjs(moment).utcOffset(14 * 60));

/**
 * Names the days of such a question, up to the latest that it is anywhere: who posts in Auckland does so under a day
 * that hasn't begun for readers further west, nor for a platform that goes by another clock.
 */
export function withLastYear(query: string): string {
  if (!isOfLastYear(query)) return query;
  const words = wordsOf(query);
  const [, who = "", search = ""] = clauses.exec(words)!;
  const order = who.length + search.length;
  const parts = [
    query.slice(0, who.length),
    `from ${machineFormat(dayjs().subtract(1, "year"))} to ${latestDay()}`,
    query.slice(who.length, order),
    /\b(?:asc|desc)\b/i.test(words) ? "" : "desc",
    query.slice(order).replace(limit, (_, count) => `limit ${Number(count) + roomForPlans}`),
  ];
  return parts.flatMap((part) => part.trim() || []).join(" ");
}

type Dated = { when?: string | null; createdAt?: string | null; startTime?: string | null };

/**
 * What such a question means of its answer. Under tomorrow stands what is written where it has begun, and also what
 * is planned everywhere else: that waits for its day.
 */
export function withoutPlans<Entry extends Dated>(
  query: string,
  dispatches: readonly Entry[],
): readonly Entry[] {
  if (!isOfLastYear(query)) return dispatches;
  const now = new Date();
  const today = dayOf(now);
  const begun = dispatches.filter(({ when, createdAt, startTime }) => {
    if (!when || when <= today) return true;
    const isAhead = Boolean(startTime) && new Date(startTime!) > now;
    return !isAhead && latestDay(createdAt ?? undefined) >= when;
  });
  return begun.slice(0, Number(limit.exec(wordsOf(query))?.[1] ?? begun.length));
}
