/** Cuts after a whole word where `atWords` holds. */
export function truncate(text: string, length: number, omission = "...", atWords = true): string {
  const characters = [...text];
  if (characters.length <= length) return text;
  const end = length - omission.length;
  if (end < 1) return omission;
  const kept = characters.slice(0, end).join("");
  const isWholeWord = /^,? +/.test(characters.slice(end).join(""));
  if (!atWords || isWholeWord) return kept + omission;
  const lastSeparator = [...kept.matchAll(/,? +/g)].at(-1);
  return kept.slice(0, lastSeparator?.index) + omission;
}

export function hashCode(text: string): string {
  if (!text) return text;
  let hash = 0;
  for (let index = 0; index < text.length; index++) hash = (Math.imul(hash, 31) + text.charCodeAt(index)) | 0;
  return Math.abs(hash).toString(16);
}

const entities: Record<string, string> = {
  '"': "&quot;",
  "&": "&amp;",
  "'": "&#39;",
  "<": "&lt;",
  ">": "&gt;",
};

export function escapeHtml(value: unknown): string {
  return String(value).replace(/["&'<>]/g, (character) => entities[character]!);
}

const characters: Record<string, string> = {
  "&amp;": "&",
  "&lt;": "<",
  "&gt;": ">",
  "&quot;": '"',
  "&nbsp;": " ",
  "&#039;": "'",
};

/** One pass only: "&amp;lt;" is the text "&lt;", not an opening bracket. */
export function unescapeHtml(text: string): string {
  return text.replace(/&(amp|lt|gt|quot|nbsp|#039);/g, (entity) => characters[entity]!);
}

/** Without the marks that turn letters around: they would let a program pass for a document ("Invoice-exe.pdf"). */
export const withoutTurns = (fileName: string): string => fileName.replace(/\p{Bidi_Control}/gu, "");

/** The words of stored HTML, in one line. */
export function wordsOf(html: string): string {
  const { body } = new DOMParser().parseFromString(html, "text/html");
  return body.textContent.replace(/\s+/g, " ").trim();
}

/** Compares texts code unit by code unit, as stored lists are ordered on every device. */
export function compareText(one: string, other: string): number {
  return one < other ? -1 : Number(one > other);
}

/** Compares names as people read them: "Week 10" comes after "Week 9". */
export const { compare: compareNames } = new Intl.Collator(undefined, { numeric: true });

/** How the numbers compare with which two texts begin: "9 km" comes before "10 km". `NaN` where one has none. */
export const compareNumbers = (one: string, other: string): number => numberOf(one) - numberOf(other);

const numberOf = (text: string) => Number(/^-?\d+(\.\d+)?/.exec(text)?.[0]);

/** The first letter large, all others small. */
export function capitalized(text: string): string {
  const [first = ""] = text;
  return first.toUpperCase() + text.slice(first.length).toLowerCase();
}

const foldedLetters: Record<string, string> = {
  a: "àáäâãåăæą",
  c: "çćč",
  d: "đ",
  e: "èéėëêę",
  g: "ǵ",
  h: "ḧ",
  i: "ìíïîį",
  l: "ł",
  m: "ḿ",
  n: "ǹńňñ",
  o: "òóöôœø",
  p: "ṕ",
  r: "ŕř",
  s: "ßśšș",
  t: "ťț",
  u: "ùúüûǘůűūų",
  w: "ẃ",
  x: "ẍ",
  y: "ÿý",
  z: "źžż",
  ا: "أإآ",
  ه: "ة",
  ي: "ى",
  "-": "·/_,:;",
};
const plainLetters = new Map(
  Object.entries(foldedLetters).flatMap(([plain, letters]) => [...letters].map((letter) => [letter, plain])),
);

/** A name as searches compare it: "Sørensen" is found by "sorensen", "أحمد" by "احمد", "O'Leary" by a phone's "O’Leary ". */
export function searchable(name: string): string {
  return name
    .trim()
    .replace(/ {2,}/g, " ")
    .toLowerCase()
    .normalize("NFC")
    .replace(/[‘’]/g, "'")
    .replace(/[\u0080-\uffff]/g, (letter) => plainLetters.get(letter) ?? letter);
}

/** Tells which names a search for what was typed finds: `names.filter(searchFor("ann"))`. Each line is a name. */
export function searchFor(typed: string): (names: string) => boolean {
  const sought = searchable(typed);
  const isFamilyFirst = isEastAsian(sought);
  return (names) => {
    const plain = searchable(names);
    if (writings.some((written) => written(plain).includes(written(sought)))) return true;
    if (!isFamilyFirst) return false;
    // Whoever looks for 김민지 has typed 김민 first.
    const turned = plain.replace(/(^|\[)([^\s[\]]+) ([^\s[\]]+)/gm, "$1$3$2");
    return withoutBlanks(`${plain}\n${turned}`).includes(withoutBlanks(sought));
  };
}

/**
 * Some write عبد الله, أبو زيد and نور الدين, others عبدالله, أبوزيد and نورالدين. These leave a text as it is, join such
 * names, and part them: one that is half typed can't be joined yet.
 */
const writings: readonly ((text: string) => string)[] = [
  (text) => text,
  (text) => text.replace(/(عبد|[اأ]بو) | (?=ال(?:دين|له))/g, "$1"),
  (text) => text.replace(/(عبد|[اأ]بو)(?=\S)|(\S)(?=ال(?:دين|له))/g, "$1$2 "),
];

/** A name as it was typed, then with such names joined, and parted. */
export const joinedOrParted = (name: string): string[] => [
  ...new Set(writings.map((written) => written(name))),
];

/** Some write 김 민지 or 田中　由紀, others without a blank. Lines stay apart. */
export const withoutBlanks = (text: string): string => text.replace(/[^\S\n]/g, "");

/** Whether somebody writes in Chinese, Japanese or Korean, where the family's name comes first. */
export const isEastAsian = (text: string): boolean =>
  /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}가-힣]/u.test(text);

/** Whether a text is long enough to search for. One Chinese, Japanese or Korean character can be a whole name. */
export const saysEnough = (typed: string, letters: number): boolean =>
  typed.length >= letters || isEastAsian(typed);

/** "Café & Bar" as "cafe-and-bar". */
export function slugify(value: unknown): string {
  const plain = Array.from(
    String(value).toLowerCase().replace(/\s+/g, "-"),
    (it) => plainLetters.get(it) ?? it,
  );
  return plain
    .join("")
    .replaceAll("&", "-and-")
    .replace(/[^\w-]/g, "")
    .replace(/-+/g, "-")
    .replace(/^-|-$/g, "");
}

/** "Late snack" is "lateSnack", "USER_ID" is "userId". */
export function camelCase(name: string): string {
  const plain = name
    .normalize("NFD")
    .replace(/(\p{Script=Latin})\p{M}+|['’]/gu, "$1")
    .normalize("NFC");
  const [first = "", ...rest] =
    plain.match(/\p{Lu}+(?!\p{Ll})|\p{Lu}?\p{Ll}+|[\p{Lo}\p{Lm}\p{M}]+|\p{N}+/gu) ?? [];
  return [
    first.toLowerCase(),
    ...rest.map((word) => word[0]!.toUpperCase() + word.slice(1).toLowerCase()),
  ].join("");
}

/** A key by what its entry is called. Formulas can't read those of other scripts, nor one that begins with a digit. */
export const plainKey = (title: string): string =>
  camelCase(title)
    .replace(/\W/g, "")
    .replace(/^(?=\d)/, "_");

/** Of base64 that holds UTF-8. */
export function b64decode(text: string): string {
  const bytes = Uint8Array.from(atob(text), (byte) => byte.charCodeAt(0));
  return new TextDecoder("utf-8", { fatal: true }).decode(bytes);
}

export const processFileName = (name: string): string =>
  withoutTurns(name).replace(/[\s"!',&%()*+=/#]/g, "-");
