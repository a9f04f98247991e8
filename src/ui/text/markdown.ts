import { Marked } from "marked";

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

/** Keeps the signs of an address from being read as emphasis or typography. */
export const escapeMarkdown = (text: string): string => text.replace(/[\\`*_~[\].'"-]/g, "\\$&");

const marked = new Marked({
  gfm: true,
  breaks: true,
  tokenizer: {
    // "www.example.com" is no link here; only whole addresses are.
    url: (source) => (/^(https?|ftps?):\/\//i.test(source) ? false : undefined),
  },
  walkTokens(token) {
    if (token.type === "text" && !("tokens" in token && token.tokens))
      token.text = smartTypography(token.text);
  },
});

export const renderMarkdown = (text: string): string => marked.parse(text, { async: false });

/** Without paragraphs or other blocks. */
export const renderInlineMarkdown = (text: string): string =>
  marked.parseInline(text, { async: false }) as string;
