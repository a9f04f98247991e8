import { countSteps, withinSteps, withinStepsOr } from "../documents/steps";

/** The places in a text where a part of a pattern can end, of those where it may begin; or, read back, the reverse. */
type Part = (text: string, from: readonly number[], isBack?: boolean) => readonly number[];

/** A regular expression out of an org's document. */
export type OrgPattern = {
  test(text: string): boolean;
  /** The text without all that fits. */
  remove(text: string): string;
};

/** A letter, a class of letters or a place between two. */
const simple = /\[(?:\\.|[^\]\\])*\]|\\(?:x[\da-f]{2}|u[\da-f]{4}|c[a-z]|[^\dk])|[^()|*+?\\]/iy;
const opening = /\((?:\?([:=!]|<\w+>))?/y;
const repetition = /(?:([*+?])|\{(\d+)(,?)(\d*)\})\??/y;

/** Whether a part fits at a place takes this long. */
const stepsPerPlace = 4;

const placesOf = (text: string) => Array.from({ length: text.length + 1 }, (_, place) => place);
const distinct = (places: readonly number[]) => [...new Set(places)];

/** The browser knows what fits. */
function simplePart(source: string): Part {
  const pattern = new RegExp(source, "y");
  const endOf = (text: string, place: number) => {
    pattern.lastIndex = place;
    return pattern.test(text) ? pattern.lastIndex : -1;
  };
  return (text, from, isBack) =>
    isBack
      ? from.flatMap((end) => [end - 1, end].filter((place) => place >= 0 && endOf(text, place) === end))
      : from.map((place) => endOf(text, place)).filter((end) => end >= 0);
}

function repeated(part: Part, least: number, most: number): Part {
  return (text, from, isBack) => {
    // After as many turns as the text has places, further ones reach the same.
    const needed = Math.min(least, text.length + 1);
    const ends = new Set(needed === 0 ? from : []);
    let reached = from;
    for (let turn = 1; turn <= most && reached.length > 0; turn++) {
      countSteps(stepsPerPlace * reached.length);
      reached = distinct(part(text, reached, isBack));
      if (turn < needed) continue;
      reached = reached.filter((place) => !ends.has(place));
      for (const place of reached) ends.add(place);
    }
    return [...ends];
  };
}

/**
 * Reads a regular expression as browsers do, but follows all the ways to read a text at once. A browser tries one after
 * the other, and of some patterns there are so many that the client would stand still. One that still takes too long
 * fits nothing. Throws for one that is broken, and for one that refers to what it has read.
 */
export function orgPattern(source: string): OrgPattern {
  const pattern = withinSteps(source, () => readPattern(source));
  return {
    test: (text) => withinStepsOr(false, source, () => pattern.test(text)),
    remove: (text) => withinStepsOr(text, source, () => pattern.remove(text)),
  };
}

function readPattern(source: string): OrgPattern {
  new RegExp(source);
  let at = 0;
  const take = (expected: RegExp) => {
    expected.lastIndex = at;
    const found = expected.exec(source);
    at += found?.[0].length ?? 0;
    return found;
  };
  const choices = (): Part => {
    const parts = [sequence()];
    while (take(/\|/y)) parts.push(sequence());
    return (text, from, isBack) => distinct(parts.flatMap((part) => part(text, from, isBack)));
  };
  const sequence = (): Part => {
    const parts: Part[] = [];
    for (let part = item(); part; part = item()) parts.push(part);
    return (text, from, isBack) =>
      (isBack ? parts.toReversed() : parts).reduce((reached, part) => {
        countSteps(1 + stepsPerPlace * reached.length);
        return part(text, reached, isBack);
      }, from);
  };
  const item = (): Part | undefined => {
    countSteps(50);
    const letter = take(simple)?.[0];
    const part = letter ? simplePart(letter) : group();
    const [, sign, least, comma, most] = (part && take(repetition)) ?? [];
    if (!part || (!sign && !least)) return part;
    if (sign) return repeated(part, sign === "+" ? 1 : 0, sign === "?" ? 1 : Number.POSITIVE_INFINITY);
    return repeated(part, Number(least), Number(most || (comma ? Number.POSITIVE_INFINITY : least)));
  };
  const group = (): Part | undefined => {
    const [start, kind = ""] = take(opening) ?? [];
    if (!start) return undefined;
    const part = choices();
    take(/\)/y);
    if (kind !== "=" && kind !== "!") return part;
    // From all ends back to where it begins: asked for each place by itself, one within another would take too long.
    let read: string | undefined;
    let fits = new Set<number>();
    return (text, from) => {
      if (text !== read) {
        read = text;
        fits = new Set(part(text, placesOf(text), true));
      }
      return from.filter((place) => fits.has(place) === (kind === "="));
    };
  };
  const whole = choices();
  if (at < source.length) throw new Error(`This pattern can't be read: ${source}`);
  return {
    test: (text) => whole(text, placesOf(text)).length > 0,
    remove(text) {
      let rest = "";
      for (let place = 0; place < text.length; ) {
        const end = Math.max(place, ...whole(text, [place]));
        rest += end === place ? text[place] : "";
        place = Math.max(end, place + 1);
      }
      return rest;
    },
  };
}
