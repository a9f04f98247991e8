import DOMPurify, { type Config, type DOMPurify as Purifier } from "dompurify";
import { withScheme } from "../../core/support/texts/withScheme";
import { embedAddress } from "../media/mediaAddress";
import { allowedAttributes, allowedElements, flatten, keepAllowed } from "./allowedMarkup";
import { keepWords } from "./keepWords";

/** HTML that went through the sanitiser. Only this kind reaches the page. */
export type SafeHtml = string & { readonly isSafe: unique symbol };

const webAddress = /^https?:\/\//i;

function makePurifier(): Purifier {
  const purifier = DOMPurify(window);
  purifier.addHook("beforeSanitizeAttributes", (element) => {
    // The purifier takes a host with a port for an unknown scheme, and the address away.
    const address = element.nodeName === "A" ? element.getAttribute("href")?.trim() : undefined;
    if (address?.includes(":")) element.setAttribute("href", withScheme(address));
  });
  purifier.addHook("afterSanitizeAttributes", (element, _event, { ALLOWED_TAGS, FORBID_TAGS }) => {
    // Only what stands within a line has no lists, and only documents come without forbidden elements.
    const place = FORBID_TAGS ? "message" : "document";
    keepAllowed(element, ALLOWED_TAGS?.includes("ul") ? place : "line");
    if (element.nodeName === "IFRAME") confineFrame(element);
    // A page that opens in a new window could otherwise steer the one it came from.
    else if (element.hasAttribute("target")) element.setAttribute("rel", "noopener noreferrer");
  });
  return purifier;
}

const isPlayer = (source: string) => embedAddress(new URL(source, window.location.href).href) !== undefined;

/** What an embedded player needs; it can't lead the client to another page. */
export function frameSandbox(source: string): string {
  // Any other page could lead its frame back to the client's own address, and take the sandbox off there.
  return `allow-scripts allow-popups allow-presentation${isPlayer(source) ? " allow-same-origin" : ""}`;
}

/** Embedded players work in a sandbox; anything but a web address goes. */
function confineFrame(frame: Element): void {
  const source = (frame.getAttribute("src") ?? "").trim().replace(/^\/\//, "https://");
  if (!webAddress.test(source) || !URL.canParse(source)) {
    frame.remove();
    return;
  }
  frame.setAttribute("src", source);
  frame.setAttribute("sandbox", frameSandbox(source));
  frame.setAttribute("allow", "fullscreen; encrypted-media; picture-in-picture");
  frame.setAttribute("allowfullscreen", "");
  frame.setAttribute("loading", "lazy");
}

/** Nothing can hold back what stands within a line, so these take no more room than their words. */
const lineTags = "a b bdi br code del div em i img mark p s small span strong sub sup u".split(" ");

let purifier: Purifier | undefined;

type Limits = Pick<Config, "ALLOWED_ATTR" | "ALLOWED_TAGS" | "FORBID_ATTR" | "FORBID_TAGS">;

/** Signs that go above or below a letter. No language piles up more, and thousands cover the lines around. */
const pile = /(\p{M}{8})\p{M}+/gu;

/** Anything but the bare tags that most texts have. Those are safe, and lists with hundreds of texts draw at once. */
const needsPurifier = /<(?!\/?(?:p|b|i|u|br)>)/i;

function sanitize(html: string, limits: Limits, checkFrame?: (frame: Element) => void): SafeHtml {
  const text = keepWords(html).replace(pile, "$1");
  if (text.length < 1000 && !needsPurifier.test(text)) return text as SafeHtml;
  purifier ??= makePurifier();
  const body = purifier.sanitize(text, {
    RETURN_DOM: true,
    ALLOWED_TAGS: allowedElements,
    ALLOWED_ATTR: allowedAttributes,
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
    ...limits,
  });
  if (checkFrame) body!.querySelectorAll("iframe").forEach(checkFrame);
  flatten(body!);
  return body!.innerHTML as SafeHtml;
}

/** Short inline texts. */
export const sanitizeInline = (html: string): SafeHtml =>
  sanitize(html, { FORBID_TAGS: ["iframe"], FORBID_ATTR: ["target"] });

/** A text that stands within a line. Headings, entries and cells lose their tags, but not the space between them. */
export const sanitizeLine = (html: string): SafeHtml =>
  sanitize(html.replace(/<(?=(?:h[1-6]|li|t[dh]|d[dt]|pre|blockquote)\b)/gi, " <"), {
    ALLOWED_TAGS: lineTags,
  });

/** Plain text with lines, bold, italic and underlined words. */
export const sanitizeMarks = (html: string): SafeHtml =>
  sanitize(html, { ALLOWED_TAGS: ["div", "b", "br", "u", "i", "p"], ALLOWED_ATTR: [] });

/** Texts whose links may open a window of their own. */
export const sanitizeLinks = (html: string): SafeHtml => sanitize(html, { FORBID_TAGS: ["iframe"] });

/** Whole documents, embedded videos included. */
export const sanitizeDocument = (html: string): SafeHtml => sanitize(html, {});

/** Messages can come from anybody: they open no page within the client but the players of video sites. */
export const sanitizeMessage = (html: string): SafeHtml => sanitize(html, { FORBID_TAGS: [] }, playerOnly);

function playerOnly(frame: Element): void {
  if (!isPlayer(frame.getAttribute("src") ?? "")) frame.remove();
}
