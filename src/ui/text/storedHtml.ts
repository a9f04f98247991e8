/** Here, copies of pictures and videos load nothing. */
const aside = document.implementation.createHTMLDocument();

const unknownParts = "table, details, dl, figure, ruby, audio, video, input";
const icons = ':is(i, span):empty:is([class*="fa-"], [class*="ss-"], [class*="flaticon-"])';
/** Lines that were centred elsewhere than in the editor, which has a class of its own for them. */
const centred = ".text-center";

/** Stored texts are HTML, or else Markdown. */
export const isHtml = (text: string): boolean => /^\s*<[a-z]/i.test(text);

const frameIn = ({ children }: Element) =>
  [...children].find((part) => part.matches("div, section, article") && part.querySelector(unknownParts));

/** Stored HTML for the editor, which leaves the parts that it doesn't know as they stand. */
export function withKeptParts(html: string): string {
  const { body } = new DOMParser().parseFromString(html, "text/html");
  // A frame around a whole text would make one part of all of it.
  for (let frame = frameIn(body); frame; frame = frameIn(body)) frame.replaceWith(...frame.childNodes);
  const unknown = [...body.children].filter(
    (part) => part.matches(unknownParts) || part.querySelector(unknownParts),
  );
  if (unknown.length === 0 && !body.querySelector(`${icons}, ${centred}`)) return html;
  for (const part of unknown) keep(part, "div", "ql-kept");
  for (const icon of body.querySelectorAll(icons)) keep(icon, "span", "ql-kept-icon");
  for (const line of body.querySelectorAll(centred)) line.classList.add("ql-align-center");
  return body.innerHTML;
}

function keep(part: Element, tag: string, className: string): void {
  const kept = document.createElement(tag);
  kept.className = className;
  kept.dataset.html = part.outerHTML;
  part.replaceWith(kept);
}

/**
 * The editor's content as stored HTML. Inside the editor lists and code blocks have a markup of their own, which
 * readers, mails and older clients would show wrongly. `addressOf` answers what stands for a picture's address.
 */
export function toStoredHtml(editorRoot: HTMLElement, addressOf = (address: string) => address): string {
  const root = aside.importNode(editorRoot, true);
  for (const image of root.querySelectorAll("img")) {
    const address = image.getAttribute("src") ?? "";
    const stored = addressOf(address);
    if (stored !== address) image.setAttribute("src", stored);
  }
  for (const part of root.querySelectorAll(".ql-ui")) part.remove();
  for (const frame of root.querySelectorAll("iframe")) frame.removeAttribute("sandbox");
  const kept = [...root.querySelectorAll<HTMLElement>(".ql-kept, .ql-kept-icon")];
  for (const part of kept) part.replaceChildren();
  for (const list of root.querySelectorAll("ol")) splitList(list);
  for (const block of root.querySelectorAll(".ql-code-block-container")) {
    const code = document.createElement("pre");
    code.className = "ql-syntax";
    code.setAttribute("spellcheck", "false");
    code.textContent = [...block.querySelectorAll(".ql-code-block")]
      .map((line) => `${line.textContent}\n`)
      .join("");
    block.replaceWith(code);
  }
  for (const line of root.querySelectorAll("p, li, blockquote, h1, h2, h3, h4, h5, h6")) keepSpaces(line);
  for (const part of kept) part.outerHTML = part.dataset.html ?? "";
  return root.innerHTML;
}

/** HTML swallows a line's first space and every one that follows another, unless they are lasting ones. */
function keepSpaces(line: Element): void {
  const texts = document.createTreeWalker(line, NodeFilter.SHOW_TEXT);
  let before = " ";
  while (texts.nextNode()) {
    const node = texts.currentNode as Text;
    const typed = node.data;
    node.data = typed.replace(/ /g, (space, at: number) =>
      (at > 0 ? typed[at - 1] : before) === " " ? "\u00a0" : space,
    );
    before = typed.at(-1) ?? before;
  }
}

/** The editor keeps ordered and bulleted items in one list and tells them apart by an attribute. */
function splitList(list: HTMLOListElement): void {
  let current: HTMLElement | undefined;
  for (const item of [...list.children] as HTMLElement[]) {
    const tag = item.dataset.list === "ordered" ? "OL" : "UL";
    if (current?.tagName !== tag) {
      current = document.createElement(tag);
      list.before(current);
    }
    item.removeAttribute("data-list");
    item.removeAttribute("dir");
    current.append(item);
  }
  list.remove();
}
