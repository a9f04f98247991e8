/** Here, copies of pictures and videos load nothing. */
const aside = document.implementation.createHTMLDocument();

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
    current.append(item);
  }
  list.remove();
}
