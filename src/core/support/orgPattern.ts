/** Unlike other repeated groups, the segments of a path can be read in one way only. */
const pathSegments = /\((?:\?:)?\\?\/\[\^\\?\/\]\+\)/g;

/** What patterns are matched against are names: nothing longer can be one. */
const longestText = 100;
/** In how many ways a pattern may try to read such a text: three open repetitions are still quick. */
const mostWays = 1e7;

/**
 * A regular expression out of an org's document, as a test of short texts. Throws for one that is broken, or that could
 * read a text in so many ways that the client would stand still: by a repeated group with repetitions or choices
 * inside, or by too many of them in a row.
 */
export function orgPattern(source: string, flags?: string): RegExp {
  const groups = [{ isAmbiguous: false, choices: 1 }];
  const parts = source
    .replace(pathSegments, "/")
    .matchAll(/\\.|\[(?:\\.|[^\]\\])*\]|\((?:\?(?:[:=!]|<[=!]|<\w+>))?|[)|]|(?:[*+?]|\{\d[\d,]*\})\??/g);
  let closed: (typeof groups)[number] | undefined;
  let end = -1;
  let ways = 1;
  for (const { 0: part, index } of parts) {
    const group = groups.at(-1)!;
    const isRepetition = /^[*+{]/.test(part);
    if (isRepetition && closed?.isAmbiguous && index === end) ways = Number.POSITIVE_INFINITY;
    closed = undefined;
    end = index + part.length;
    if (part.startsWith("(")) groups.push({ isAmbiguous: false, choices: 1 });
    else if (part === ")" && groups.length > 1) {
      closed = groups.pop()!;
      ways *= closed.choices;
      groups.at(-1)!.isAmbiguous ||= closed.isAmbiguous;
    } else if (part === "|") {
      group.isAmbiguous = true;
      group.choices++;
    } else if (isRepetition || part.startsWith("?")) {
      group.isAmbiguous = true;
      if (part.startsWith("?")) ways *= 2;
      else if (!/^\{\d+\}/.test(part)) ways *= longestText;
    }
  }
  if (ways > mostWays) throw new Error(`This pattern is not safe: ${source}`);
  return new RegExp(source, flags);
}

/** Whether a name fits an org's pattern. */
export const fitsPattern = (pattern: RegExp, name: string): boolean =>
  name.length <= longestText && pattern.test(name);
