/** Unlike other repeated groups, the segments of a path can be read in one way only. */
const pathSegments = /\((?:\?:)?\\?\/\[\^\\?\/\]\+\)/g;

/**
 * A regular expression out of an org's document. Throws for one that is broken, or that repeats a group with
 * repetitions or choices inside: on thirty letters that don't match, it could run for years.
 */
export function orgPattern(source: string, flags?: string): RegExp {
  const groups = [false];
  const parts = source.replace(pathSegments, "/").matchAll(/\\.|\[(?:\\.|[^\]\\])*\]|[()|*+]|\{\d/g);
  let closed = false;
  let end = -1;
  for (const { 0: part, index } of parts) {
    const isRepetition = /^[*+{]/.test(part);
    if (isRepetition && closed && index === end) throw new Error(`This pattern is not safe: ${source}`);
    closed = part === ")" && Boolean(groups.pop());
    end = index + part.length;
    if (part === "(") groups.push(false);
    else if (isRepetition || part === "|" || closed) groups[groups.length - 1] = true;
  }
  return new RegExp(source, flags);
}
