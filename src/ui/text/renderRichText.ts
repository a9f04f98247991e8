import type { Token } from "marked";
import { truncate as cut, escapeHtml, unescapeHtml } from "../../core/support/texts/texts";
import { canPlay } from "../media/mediaAddress";
import { linkifyMarkup } from "./linkify";
import { mapMarkupText } from "./mapMarkupText";
import { renderMarkdown } from "./markdown";
import { type SafeHtml, sanitizeDocument, sanitizeMessage } from "./sanitize";

export type RichTextOptions = {
  /** Longest length in characters. */
  truncate?: number;
  /** Web addresses become links, playable ones become players. */
  linkify?: boolean;
  linebreak?: boolean;
  skipMarkdown?: boolean;
  inlineMarkdown?: boolean;
  /** Of a message: what people typed is stored escaped, so its brackets and entities are no markup. */
  isTyped?: boolean;
  prefix?: string;
  postfix?: string;
};

type RichText = {
  html: SafeHtml;
  /** Addresses of videos and sounds, in the order of the text. */
  media: string[];
};

/** "wiki:Title|id" as a link to that page of the wiki. */
export function processWikiLinks(html: string): string {
  return mapMarkupText(html, (text, isInLink) =>
    isInLink
      ? text
      : text.replace(
          /wiki:([\p{L}\p{N}_\s]*)\|([\p{L}\p{N}_]*)/gu,
          (_, title: string, id: string) => `<a href="wiki" data-value="${id}">${title}</a>`,
        ),
  );
}

export const breakLines = (text: string): string => text.replace(/\r\n|\r|\n/g, "<br/>");

/** A tag that the cut went through would show as letters. */
const cutMarkup = (text: string, length: number) =>
  cut(text, length).replace(/<\/?[a-z][^<>]*\.{3}$/i, "...");

/** An address that the cut went through still leads to where it led. */
function mendCutAddress(text: string, stored: string): string {
  const start = text.search(/https?:\/\/[^\s<>"]*\.{3}$/i);
  if (start < 0 || text === stored) return text;
  const [address = ""] = /^[^\s<>"]*/.exec(stored.slice(start)) ?? [];
  return `${text.slice(0, start)}<a href="${address}">${text.slice(start)}</a>`;
}

/** What stands for typed signs of markup until markdown is done. In addresses they have a meaning of their own. */
const stands: Record<string, string> = { "&lt;": "\ue000", "&amp;": "\ue001" };
const hideMarkup = (stored: string) =>
  stored.replace(
    /(?:https?|ftps?):\/\/(?:(?!&lt;)[^\s<])+|&lt;|&amp;(?=#?\w+;)/gi,
    (found) => stands[found] ?? found,
  );
const showMarkup = (html: string) => html.replaceAll("\ue000", "&lt;").replaceAll("\ue001", "&amp;");

/** Stored text (plain, markdown, HTML or a mix) as what the page shows. */
export function renderRichText(stored: string, options: RichTextOptions = {}): RichText {
  const { truncate, linkify, linebreak, skipMarkdown, inlineMarkdown, isTyped } = options;
  const { prefix = "", postfix = "" } = options;
  const media: string[] = [];

  const labelOf = (address: string) => {
    if (!canPlay(address)) return escapeHtml(address);
    media.push(address);
    return "";
  };

  const shown = truncate ? cutMarkup(stored, truncate) : stored;
  let text = unescapeHtml(isTyped ? hideMarkup(shown) : shown);
  if (truncate && linkify) text = mendCutAddress(text, unescapeHtml(stored));
  if (linkify && skipMarkdown) text = linkifyMarkup(text, { labelOf });
  if (linebreak) text = breakLines(text);
  if (!skipMarkdown) {
    // Markdown has links of its own, so addresses are looked for in what it leaves as text.
    const visit = (token: Token) => {
      if (token.type === "html") token.text = linkifyMarkup(token.text, { labelOf });
      else if (token.type === "link" && token.raw === token.text && !labelOf(token.text)) token.tokens = [];
    };
    // To markdown, lines that are broken already are one: a list or quote would begin with the first, and hold the
    // others. What begins with a tag is HTML, whose words are none of markdown.
    const isBroken = linebreak && /^\s*[^\s<].*<br\b/is.test(text);
    // "- 0.7 kg" or "> 10 km" alone is no list or quote.
    const isAmount = /^[-+>] \d.*$/.test(text);
    const inline = inlineMarkdown || isBroken || isAmount;
    text = renderMarkdown(text, { inline, visit: linkify ? visit : undefined });
  }
  if (isTyped) text = showMarkup(text);
  const sanitize = isTyped ? sanitizeMessage : sanitizeDocument;
  return { html: sanitize(processWikiLinks(prefix + text + postfix)), media };
}
