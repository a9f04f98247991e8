import { escapeHtml } from "../../core/support/texts/texts";
import { findAddresses } from "./findAddresses";
import { mapMarkupText } from "./mapMarkupText";
import { type SafeHtml, sanitizeLinks } from "./sanitize";

const withScheme = /^(https?|ftps?):\/\//i;
type LinkOptions = {
  asSpan?: boolean;
  /** The text that a link shows, as HTML. */
  labelOf?: (address: string) => string;
};

/** Longer "words" are no addresses, and the search for one in them takes long. */
const longestAddress = 2000;

function* findLinks(text: string) {
  for (const { 0: word, index } of text.matchAll(/\S+/g)) {
    if (word.length > longestAddress || !/:\/\/|@/.test(word)) continue;
    for (const { type, value, href, start, end } of findAddresses(word)) {
      yield { type, value, href, start: index + start, end: index + end };
    }
  }
}

/** Web addresses become links only when they are written with their scheme; `encode` gets all other text. */
function linkPlainText(text: string, encode: (text: string) => string, options: LinkOptions): string {
  const { asSpan, labelOf = escapeHtml } = options;
  let html = "";
  let end = 0;
  for (const link of findLinks(text)) {
    if (link.type === "url" && !withScheme.test(link.value)) continue;
    const label = labelOf(link.value);
    html += encode(text.slice(end, link.start));
    html += asSpan ? `<span>${label}</span>` : `<a href="${escapeHtml(link.href)}">${label}</a>`;
    end = link.end;
  }
  return html + encode(text.slice(end));
}

// A bracket that opens no tag ("1 < 2", "<3") would swallow the text behind it.
const keepBrackets = (text: string) => text.replaceAll("<", "&lt;");

/** Turns the addresses in the text of an HTML document into links; tags and existing links stay as they are. */
export const linkifyMarkup = (html: string, options: LinkOptions = {}): string =>
  mapMarkupText(html, (text, isInLink) =>
    isInLink ? keepBrackets(text) : linkPlainText(text, keepBrackets, options),
  );

/** Plain text as HTML with its addresses as links, or as mere spans. */
export function linkify(text: string, asSpan = false): SafeHtml {
  return sanitizeLinks(linkPlainText(text, escapeHtml, { asSpan }));
}
