/**
 * Browsers translate a page by putting elements or texts of their own in place of its texts. React still holds these: it
 * fails where it removes one or puts something before it, and changes what nobody sees any more. So whatever React does to
 * a text that was taken from it happens to what stands for it.
 *
 * Where nobody translates, only React takes out what is its own. Then nothing ever stands in here, and all is left as it is.
 */
const standIns = new WeakMap<Node, ChildNode | undefined>();
/** What each stand-in stands for: it can give way to another one. */
const originals = new WeakMap<Node, Node>();
/** Texts that changed on the page. A translation of what they said before can still arrive. */
const changed = new WeakSet<Node>();
/** What the page removed itself. */
const removed = new WeakSet<Node>();

/** React marks its nodes with what it knows about them. */
const markOf = (node: Node, name: "Fiber" | "Props") =>
  Object.entries(node).find(([key]) => key.startsWith(`__react${name}$`))?.[1];
/** An element's only text has no mark: React finds it by the element. */
const onlyTextOf = (place: Node) => {
  const text = markOf(place, "Props")?.children;
  return typeof text === "string" || typeof text === "number" ? String(text) : undefined;
};
const isReacts = (node: Node, place: Node) =>
  Boolean(markOf(node, "Fiber")) || onlyTextOf(place) === node.nodeValue;

const changes = new MutationObserver((records) => {
  const added = new Map<Node | null, Node[]>();
  for (const node of new Set(records.flatMap(({ addedNodes }) => [...addedNodes]))) {
    // React has moved the text, or the browser shows the original again.
    standIns.get(node)?.remove();
    standIns.delete(node);
    const { parentNode } = node;
    if (added.get(parentNode)?.push(node) === undefined) added.set(parentNode, [node]);
  }
  // Each is looked at once: thousands of texts can give way together.
  const standInAt = (place: Node) => {
    for (let node = added.get(place)?.shift(); node; node = added.get(place)?.shift())
      if (!isReacts(node, place)) return node as ChildNode;
  };
  for (const { type, target, removedNodes } of records) {
    if (type === "characterData") {
      if (standIns.has(target)) showAnew(target);
      else changed.add(target);
    }
    for (const node of removedNodes) {
      const stoodFor = originals.get(node);
      // React takes whatever stands in an element for its only text.
      const original = stoodFor && !isReacts(node, target) ? stoodFor : node;
      if (removed.has(original) || original.parentNode === target || !isReacts(original, target)) continue;
      standFor(original, original.nodeType === Node.TEXT_NODE ? standInAt(target) : undefined);
      changes.observe(original, { characterData: true });
      if (changed.delete(original)) showAnew(original);
    }
  }
  // What this changed itself says nothing new.
  changes.takeRecords();
});

function standFor(original: Node, standIn?: ChildNode): void {
  standIns.set(original, standIn);
  if (standIn) originals.set(standIn, original);
}

/** A browser can pass over a text that it has translated before, but translates a new one. */
function showAnew(text: Node): void {
  const copy = text.cloneNode() as Text;
  standIns.get(text)?.replaceWith(copy);
  standFor(text, copy);
}

export function followTranslation(): void {
  changes.observe(document, { childList: true, characterData: true, subtree: true });
  const { insertBefore, removeChild } = Node.prototype;
  const isTaken = (node: Node, parent: Node) => standIns.has(node) && node.parentNode !== parent;

  Node.prototype.removeChild = function <Child extends Node>(this: Node, child: Child): Child {
    if (isTaken(child, this)) standIns.get(child)?.remove();
    else removeChild.call(this, child);
    removed.add(child);
    return child;
  };
  Node.prototype.insertBefore = function <Child extends Node>(this: Node, child: Child, next: Node | null) {
    if (!next || !isTaken(next, this)) return insertBefore.call(this, child, next) as Child;
    const standIn = standIns.get(next);
    return insertBefore.call(this, child, standIn?.parentNode === this ? standIn : null) as Child;
  };
}
