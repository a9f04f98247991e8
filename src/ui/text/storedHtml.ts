/**
 * The editor's content as stored HTML. Inside the editor lists and code blocks have a markup of their own, which
 * readers, mails and older clients would show wrongly.
 */
export function toStoredHtml(editorRoot: HTMLElement): string {
  const root = editorRoot.cloneNode(true) as HTMLElement;
  for (const part of root.querySelectorAll(".ql-ui")) part.remove();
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
  return root.innerHTML;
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
