import { find } from "linkifyjs";
import { Marked, type Token, type Tokens } from "marked";

/** Curly quotes, dashes and ellipses. */
export function smartTypography(text: string): string {
  return text
    .replace(/---/g, "\u2014")
    .replace(/--/g, "\u2013")
    .replace(/(^|[-\u2014/([{"\s])'/g, "$1\u2018")
    .replace(/'/g, "\u2019")
    .replace(/(^|[-\u2014/([{\u2018\s])"/g, "$1\u201c")
    .replace(/"/g, "\u201d")
    .replace(/\.{3}/g, "\u2026");
}

const address = /(?:https?|ftps?):\/\/[^\s<]+/i;

const marked = new Marked({
  gfm: true,
  breaks: true,
  tokenizer: {
    // "www.example.com" is no link here; only whole addresses are.
    url: (source) => (/^www\./i.test(source) ? undefined : false),
    // Indented HTML is no sample of code.
    code(source) {
      const indent = /^\s+(?=<\/?[a-z])/i.exec(source)?.[0];
      if (!indent) return false;
      const html = this.html(source.slice(indent.length));
      return html && ({ ...html, raw: indent + html.raw } as unknown as Tokens.Code);
    },
  },
  extensions: [
    {
      // The renderer's own detection misses ftps and hosts with umlauts.
      name: "address",
      level: "inline",
      start: (source) => address.exec(source)?.index,
      tokenizer(source) {
        const found = address.exec(source);
        if (found?.index !== 0 || this.lexer.state.inLink) return undefined;
        const [link] = find(found[0], "url");
        if (link?.start !== 0) return undefined;
        const text = link.value;
        return { type: "link", raw: text, text, href: text, tokens: [{ type: "escape", raw: text, text }] };
      },
    },
  ],
});

export type MarkdownOptions = {
  /** Without paragraphs or other blocks. */
  inline?: boolean;
  /** Gets every part of the text, in its order, and may change it before it is rendered. */
  visit?: (token: Token) => void;
};

export function renderMarkdown(text: string, { inline, visit }: MarkdownOptions = {}): string {
  const walkTokens = (token: Token) => {
    if (token.type === "text" && !("tokens" in token && token.tokens)) {
      token.text = smartTypography(token.text);
    }
    visit?.(token);
  };
  const options = { async: false, walkTokens } as const;
  try {
    return inline ? (marked.parseInline(text, options) as string) : marked.parse(text, options);
  } catch {
    // Thousands of nested quotes are more than the renderer can follow. The text still shows.
    return text;
  }
}
