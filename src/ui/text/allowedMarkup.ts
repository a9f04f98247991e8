import { keepStyle, type TextPlace } from "./storedLook";

type Bound = (value: string) => boolean;

const anything: Bound = () => true;
const upTo =
  (most: number): Bound =>
  (value) =>
    /^\d+(\.\d+)?(px|%)?$/.test(value) && Number.parseFloat(value) <= most;

const size = { width: upTo(2000), height: upTo(2000) };
const place = { align: anything, valign: anything };
const cell = { ...size, ...place, colspan: upTo(50), rowspan: upTo(500), scope: anything, bgcolor: anything };
/** Begins and ends with a tap. */
const media = { ...size, src: anything, poster: anything };

const plain = (names: string, attributes: Record<string, Bound> = {}) =>
  Object.fromEntries(names.split(" ").map((name) => [name, attributes]));

/** What the text editor writes, and the end of a text that was cut. */
const ownClass = /^(ql-(align|direction|font|indent|size)-\w+|ql-syntax|ql-video|read-more)$/;

/** A line that may not break would lie over what is beside it. */
const wordClass = /^(text-(?!editor|nowrap|truncate)|fw-|fst-|font-weight-)[a-z-]+$/;

/** Columns, spaces and frames. Nothing of it places a part, sets its height or lets taps through. */
const columnClass =
  /^(row|no-gutters|clearfix|container|(row-cols|col|offset|order|g[xy]?|d|flex|justify-content|align-(items|self))(-([a-z]+|\d+))*)$/;
const frameClass = /^(?!pe-none$)([mp][tbsexylr]?|m?w|float|border|rounded|bg)(-([a-z]+|\d+))*$/;

/** Icons that are made to stand upon each other could lie upon something else. */
const iconClass = /^(fa([a-z]|-(?!stack|li$)[\w-]+)?|(ss|flaticon)-[\w-]+)$/;
const largeIcon = /^fa-(\d+x|\d*xl)$/;

/**
 * The elements that a stored text may have, each with its attributes and their bounds. Anything else is no part of a
 * text: it could cover the client, fill it, make noise, or ask for a PIN in its name.
 */
const elements: Record<string, Record<string, Bound>> = {
  ...plain("abbr b bdi bdo br cite code del dfn em i ins kbd mark q s samp small span strike strong"),
  ...plain("sub summary sup tt u var wbr ruby rp rt figcaption figure pre blockquote dd dl dt ul"),
  ...plain("div p h1 h2 h3 h4 h5 h6 center address article aside footer header main nav section", place),
  a: { href: anything, target: anything, "data-value": anything },
  font: { color: anything, face: anything, size: upTo(7) },
  hr: { width: upTo(2000) },
  ol: { start: upTo(1e9), type: anything, reversed: anything },
  li: { value: upTo(1e9) },
  details: { open: anything },
  img: { ...size, ...place, src: anything, alt: anything },
  table: {
    ...size,
    ...place,
    border: upTo(8),
    cellpadding: upTo(40),
    cellspacing: upTo(40),
    bgcolor: anything,
  },
  ...plain("thead tbody tfoot tr caption", { ...place, bgcolor: anything }),
  ...plain("td th", cell),
  ...plain("colgroup col", { width: upTo(2000), span: upTo(50) }),
  ...plain("audio video", media),
  source: { src: anything, type: anything },
  track: { src: anything, kind: anything, srclang: anything, label: anything },
  // The boxes of a list of tasks.
  input: { type: (value) => value === "checkbox", checked: anything },
  iframe: { src: anything, title: anything },
};

/** Of every element; the bounds of a style are its own. */
const common: Record<string, Bound> = {
  class: anything,
  style: anything,
  title: anything,
  dir: anything,
  lang: anything,
};

export const allowedElements = Object.keys(elements);
export const allowedAttributes = [...new Set([common, ...Object.values(elements)].flatMap(Object.keys))];

export function isAllowed(element: string, attribute: string, value: string): boolean {
  const allows = common[attribute] ?? elements[element]?.[attribute];
  return Boolean(allows?.(value.trim()));
}

/** Browsers give up where thousands of elements stand within each other, and take long before. */
const deepest = 50;

/** Leaves of what lies deeper its words. */
export function flatten(element: Element, depth = 0): void {
  if (depth === deepest) element.replaceChildren(element.textContent);
  else for (const child of [...element.children]) flatten(child, depth + 1);
}

/** Leaves an element of a stored text what its writers may choose. */
export function keepAllowed(element: Element, place: TextPlace): void {
  const isInLine = place === "line";
  const name = element.nodeName.toLowerCase();
  for (const attribute of element.getAttributeNames()) {
    if (!isAllowed(name, attribute, element.getAttribute(attribute)!)) element.removeAttribute(attribute);
  }
  if (element instanceof HTMLMediaElement) element.controls = true;
  if (element instanceof HTMLInputElement) {
    if (element.type === "checkbox") element.disabled = true;
    else element.remove();
  }
  if (element.hasAttribute("style")) {
    const { style } = element as HTMLElement;
    keepStyle(style, place);
    // Each larger than the one around it, some words would fill the screen.
    if (/[^r]em|%|larger/.test(style.fontSize) && element.parentElement?.closest("[style*=font-size]")) {
      style.removeProperty("font-size");
    }
    if (style.length === 0) element.removeAttribute("style");
  }
  if (element.hasAttribute("class")) {
    const { classList } = element;
    // Within one another, icons would grow.
    const isIcon = !element.firstElementChild && !element.textContent.trim();
    const isKept = (each: string) =>
      ownClass.test(each) ||
      wordClass.test(each) ||
      (place === "document" && (columnClass.test(each) || frameClass.test(each))) ||
      (isIcon && iconClass.test(each) && !(isInLine && largeIcon.test(each)));
    classList.remove(...[...classList].filter((each) => !isKept(each)));
    if (classList.length === 0) element.removeAttribute("class");
  }
}
