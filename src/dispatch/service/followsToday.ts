const names = /\[[^[\]]*]|'[^']*'|"[^"]*"/g;
const days = /\b(?:from|past|future|today|all time)\b|\d{4}-\d|[+-] *\d/i;
const anyDay = /\bgiven (?:dispatch|batch)\b(?!-)/i;

/** Without the names in it, which may be words of the language, too. */
const wordsOf = (query: string) => query.replace(names, " ");

/** Whether a question names no days: the platform answers with the last year then, up to today. */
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
