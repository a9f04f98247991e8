import { Marked, type Token, Tokenizer, type Tokens } from "marked";
import { findAddresses } from "./findAddresses";

/** Curly quotes, dashes and ellipses. */
function smartTypography(text: string): string {
  return text
    .replace(/---/g, "\u2014")
    .replace(/--/g, "\u2013")
    .replace(/(^|[-\u2014/([{"\s])'/g, "$1\u2018")
    .replace(/'/g, "\u2019")
    .replace(/(^|[-\u2014/([{\u2018\s])"/g, "$1\u201c")
    .replace(/"/g, "\u201d")
    .replace(/\.{3}/g, "\u2026");
}

/** Letters for private use are none of an address: they stand for signs that somebody typed. */
const address = /^(?:https?|ftps?):\/\/[^\s<\p{Co}]+/iu;

/** The renderer looks behind every sign for addresses and ends of lines, and finds none in a longer word. */
const longestWord = 1000;

/** The renderer asks this again behind every sign, so it may only leap ahead. */
function nextAddress(rest: string): number | undefined {
  const source = rest.slice(0, longestWord + "https://".length);
  for (let at = source.indexOf("://"); at >= 0; at = source.indexOf("://", at + 1)) {
    const scheme = /(?:https?|ftps?)$/i.exec(source.slice(Math.max(0, at - 5), at));
    if (scheme) return at - scheme[0].length;
  }
  return undefined;
}

/**
 * Each sign that may open an emphasis or a comment looks through the rest of its paragraph for its end. A text of
 * nothing but such signs would hold up the page, so after so many characters the others stand as they are.
 */
const farthestLook = 2_000_000;
let looked = 0;

function mayLook({ length }: string): boolean {
  looked += length;
  return looked < farthestLook;
}

/** Lists and quotes within each other; no page shows more. */
const deepest = 50;
let depth = 0;

const nested = <Block>(read: (this: Tokenizer, source: string) => Block) =>
  function readNested(this: Tokenizer, source: string): Block | undefined {
    if (depth === deepest) return undefined;
    depth++;
    try {
      return read.call(this, source);
    } finally {
      depth--;
    }
  };

const marked = new Marked({
  gfm: true,
  breaks: true,
  renderer: {
    // Markdown counts on from the first number, but people also begin lines with days, or answer questions 2 and 5.
    list({ ordered, items }) {
      const numbers = items.map(({ raw }) => Number.parseInt(raw, 10));
      // Whoever leaves the counting to markdown begins with 1 and repeats numbers.
      const isCount = numbers.every((number, at) => [0, 1].includes(number - (numbers[at - 1] ?? 0)));
      if (!ordered || isCount) return false;
      const lines = items.map((item, at) =>
        this.listitem(item).replace("<li>", `<li value="${numbers[at]}">`),
      );
      return `<ol>\n${lines.join("")}</ol>\n`;
    },
  },
  tokenizer: {
    // "www.example.com" is no link here; only whole addresses are.
    url(source) {
      if (/^www\./i.test(source)) return undefined;
      return Tokenizer.prototype.url.call(this, source.slice(0, longestWord));
    },
    br(source) {
      return Tokenizer.prototype.br.call(this, source.slice(0, longestWord));
    },
    list: nested(Tokenizer.prototype.list),
    blockquote: nested(Tokenizer.prototype.blockquote),
    emStrong(source, _masked, before) {
      // Between two figures a star multiplies.
      const isProduct = /^\*\d/.test(source) && /\d$/.test(before ?? "");
      return isProduct || (/^[*_]/.test(source) && !mayLook(source)) ? undefined : false;
    },
    inlineText(source) {
      return Tokenizer.prototype.inlineText.call(this, source.slice(0, longestWord));
    },
    del(source, _masked, before) {
      // A single one within a word stands for "to": 3~4 times, Mon~Fri.
      const isRange =
        (/^~[^~]/.test(source) && /[^\s\p{P}\p{S}]$/u.test(before ?? "")) ||
        /^~[^~]+~[^\s\p{P}\p{S}]/u.test(source);
      return isRange || (source.startsWith("~") && !mayLook(source)) ? undefined : false;
    },
    tag: (source) => (/^<[!?]/.test(source) && !mayLook(source) ? undefined : false),
    // What is indented is HTML, or a paragraph that somebody pasted, and no sample of code.
    code(source) {
      const indent = /^\s+(?=<\/?[a-z])/i.exec(source)?.[0];
      if (!indent) return undefined;
      const html = this.html(source.slice(indent.length));
      return html && ({ ...html, raw: indent + html.raw } as unknown as Tokens.Code);
    },
  },
  extensions: [
    {
      // The renderer's own detection misses ftps and hosts with umlauts.
      name: "address",
      level: "inline",
      start: nextAddress,
      tokenizer(source) {
        const found = address.exec(source);
        if (!found || this.lexer.state.inLink) return undefined;
        const [link] = findAddresses(found[0], "url");
        if (link?.start !== 0) return undefined;
        const text = link.value;
        return { type: "link", raw: text, text, href: text, tokens: [{ type: "escape", raw: text, text }] };
      },
    },
  ],
});

type MarkdownOptions = {
  /** Without paragraphs or other blocks. */
  inline?: boolean;
  /** Quotes, dashes and dots stay as they were typed: the text is edited, or holds conditions. */
  isLiteral?: boolean;
  /** Gets every part of the text, in its order, and may change it before it is rendered. */
  visit?: (token: Token) => void;
};

export function renderMarkdown(text: string, { inline, isLiteral, visit }: MarkdownOptions = {}): string {
  const walkTokens = (token: Token) => {
    if (!isLiteral && token.type === "text" && !("tokens" in token && token.tokens)) {
      token.text = smartTypography(token.text);
    }
    visit?.(token);
  };
  const options = { async: false, walkTokens } as const;
  looked = 0;
  try {
    return inline ? (marked.parseInline(text, options) as string) : marked.parse(text, options);
  } catch {
    // Thousands of nested quotes are more than the renderer can follow. The text still shows.
    return text;
  }
}
