import { find } from "linkifyjs";
import { escapeHtml } from "../../core/support/texts";
import { type SafeHtml, sanitizeLinks } from "./sanitize";

const withScheme = /^(https?|ftps?):\/\//i;
const tagOrComment = /<!--[\s\S]*?-->|<(\/?)([a-z][\w:-]*)(?=[\s/>])(?:"[^"]*"|'[^']*'|[^"'<>])*>/gi;

type LinkOptions = {
  asSpan?: boolean;
  /** The text that a link shows, as HTML. */
  labelOf?: (address: string) => string;
};

/** Web addresses become links only when they are written with their scheme; `encode` gets all other text. */
function linkPlainText(text: string, encode: (text: string) => string, options: LinkOptions): string {
  const { asSpan, labelOf = escapeHtml } = options;
  let html = "";
  let end = 0;
  for (const link of find(text)) {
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
export function linkifyMarkup(html: string, options: LinkOptions = {}): string {
  let result = "";
  let end = 0;
  let isInLink = false;
  const addText = (text: string) => {
    result += isInLink ? keepBrackets(text) : linkPlainText(text, keepBrackets, options);
  };
  for (const match of html.matchAll(tagOrComment)) {
    addText(html.slice(end, match.index));
    result += match[0];
    end = match.index + match[0].length;
    if (match[2]?.toLowerCase() === "a") isInLink = !match[1];
  }
  addText(html.slice(end));
  return result;
}

/** Plain text as HTML with its addresses as links, or as mere spans. */
export function linkify(text: string, asSpan = false): SafeHtml {
  return sanitizeLinks(linkPlainText(text, escapeHtml, { asSpan }));
}
