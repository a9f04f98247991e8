import DOMPurify, { type DOMPurify as Purifier } from "dompurify";
import { withScheme } from "../../core/support/texts/withScheme";
import { embedAddress } from "../media/mediaAddress";
import { keepWords } from "./keepWords";
import { keepLook } from "./storedLook";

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
  purifier.addHook("afterSanitizeAttributes", (element, _event, { ALLOWED_TAGS }) => {
    keepLook(element, ALLOWED_TAGS === lineTags);
    if (element.nodeName === "IFRAME") confineFrame(element);
    // A page that opens in a new window could otherwise steer the one it came from.
    else if (element.hasAttribute("target")) element.setAttribute("rel", "noopener noreferrer");
  });
  return purifier;
}

/** What an embedded player needs; it can't lead the client to another page. */
export function frameSandbox(source: string): string {
  // Any other page could lead its frame back to the client's own address, and take the sandbox off there.
  const isPlayer = embedAddress(new URL(source, window.location.href).href) !== undefined;
  return `allow-scripts allow-popups allow-presentation${isPlayer ? " allow-same-origin" : ""}`;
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

/** What runs no script but could restyle the client, lie over it or ask for a PIN in its name. */
const forbidden = {
  FORBID_TAGS: ["style", "form", "dialog"],
  FORBID_ATTR: ["popover", "popovertarget"],
  ALLOW_DATA_ATTR: false,
  // Browsers make a global of every id, and `window.cordova` says that this is the native shell.
  SANITIZE_NAMED_PROPS: true,
};

/** Nothing can hold back what stands within a line, so these take no more room than their words. */
const lineTags = "a b bdi br code del div em i img mark p s small span strong sub sup u".split(" ");

let purifier: Purifier | undefined;

type Extra = { ADD_ATTR?: string[]; ADD_TAGS?: string[]; ALLOWED_ATTR?: string[]; ALLOWED_TAGS?: string[] };

/** Anything but the bare tags that most texts have. Those are safe, and lists with hundreds of texts draw at once. */
const needsPurifier = /<(?!\/?(?:p|b|i|u|br)>)/i;

function sanitize(html: string, extra: Extra): SafeHtml {
  const text = keepWords(html);
  if (!needsPurifier.test(text)) return text as SafeHtml;
  purifier ??= makePurifier();
  return purifier.sanitize(text, { ...forbidden, ...extra }) as string as SafeHtml;
}

/** Short inline texts. */
export const sanitizeInline = (html: string): SafeHtml => sanitize(html, {});

/** A text that stands within a line. Headings, entries and cells lose their tags, but not the space between them. */
export const sanitizeLine = (html: string): SafeHtml =>
  sanitize(html.replace(/<(?=(?:h[1-6]|li|t[dh]|d[dt]|pre|blockquote)\b)/gi, " <"), {
    ALLOWED_TAGS: lineTags,
  });

/** Plain text with lines, bold, italic and underlined words. */
export const sanitizeMarks = (html: string): SafeHtml =>
  sanitize(html, { ALLOWED_TAGS: ["div", "b", "br", "u", "i", "p"], ALLOWED_ATTR: [] });

/** Texts whose links may open a window of their own. */
export const sanitizeLinks = (html: string): SafeHtml => sanitize(html, { ADD_ATTR: ["target"] });

/** Whole documents, embedded videos included. */
export const sanitizeDocument = (html: string): SafeHtml =>
  sanitize(html, { ADD_ATTR: ["target", "data-value"], ADD_TAGS: ["iframe"] });
