import { Refusal } from "../Refusal";

const phrases = new Map<string, RegExp>();

/** Blanks may be repeated, letter case does not matter, and singular and plural are the same word. */
function phrasePattern(phrase: string): RegExp {
  let pattern = phrases.get(phrase);
  if (!pattern) {
    const words = phrase.split(" ").map((word) => `${word}(?:e?s)?`);
    pattern = new RegExp(`${words.join("\\s+")}(?![\\w-])`, "iy");
    phrases.set(phrase, pattern);
  }
  return pattern;
}

/** Reads a query text from left to right. What cannot be read is refused with the word it starts with. */
export class QueryText {
  private position = 0;

  constructor(private readonly text: string) {}

  get isDone(): boolean {
    return this.match(/\s*/y) !== undefined && this.position >= this.text.length;
  }

  /** Takes the pattern (which must be sticky) when it comes next. */
  match(pattern: RegExp): RegExpExecArray | undefined {
    pattern.lastIndex = this.position;
    const found = pattern.exec(this.text);
    if (found) this.position = pattern.lastIndex;
    return found ?? undefined;
  }

  take(phrase: string): boolean {
    this.match(/\s+/y);
    return this.match(phrasePattern(phrase)) !== undefined;
  }

  isNext(...options: string[]): boolean {
    const { position } = this;
    const isFound = this.takeOneOf(...options) !== undefined;
    this.position = position;
    return isFound;
  }

  /** Takes the first of the phrases that comes next. */
  takeOneOf<Phrase extends string>(...options: readonly Phrase[]): Phrase | undefined {
    return options.find((phrase) => this.take(phrase));
  }

  symbol(symbol: string): boolean {
    this.match(/\s+/y);
    if (!this.text.startsWith(symbol, this.position)) return false;
    this.position += symbol.length;
    return true;
  }

  /** A list in brackets, or nothing when none comes next. */
  optionalList(): string[] | undefined {
    const found = this.match(/\s*\[([^\]]*)\]/y);
    if (!found) return undefined;
    return found[1]!
      .split(",")
      .map((item) => item.trim())
      .filter(Boolean);
  }

  list(): string[] {
    return this.optionalList() ?? this.fail();
  }

  quoted(): string {
    const found = this.match(/\s*(?:'((?:[^']|'')*)'|"((?:[^"]|"")*)")/y);
    if (!found) return this.fail();
    return found[1]?.replaceAll("''", "'") ?? found[2]?.replaceAll('""', '"') ?? "";
  }

  number(): number {
    return Number(this.match(/\s*(\d+)/y)?.[1] ?? this.fail());
  }

  fail(): never {
    const word = /^\s*([\w$@%.:-]+|\S)/.exec(this.text.slice(this.position))?.[1];
    throw new Refusal(word ? `Cannot read "${word}" in the query` : "The query ends too early");
  }
}

const uuid = /[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}/i;

/** The id that a text of the form "id:…" (or a bare id) asks for, and what stands behind it. */
export function readIdQuery(text: string): { id: string; rest: string } | undefined {
  const found = /^\s*(?:id\s*:)?/i.exec(text)![0];
  const isIdForm = found.trim() !== "" || new RegExp(`^\\s*${uuid.source}\\s*$`, "i").test(text);
  const id = isIdForm ? uuid.exec(text) : null;
  return id ? { id: id[0].toLowerCase(), rest: text.slice(id.index + 36) } : undefined;
}

/** Places that the client could not fill in stand for the person asking and for today. */
export function fillPlaceholders(text: string, personId: string, today: string): string {
  return text.replace(/\$(context|user)\b/gi, personId).replace(/\$date\b/gi, today);
}
