const known = new Map<string, boolean>();

/** Whether HTML has such an element. "o:p" and its like come from word processors, and show nothing. */
function isTag(name: string): boolean {
  let isKnown = known.get(name);
  if (isKnown === undefined) {
    isKnown = name.includes(":") || !(document.createElement(name) instanceof HTMLUnknownElement);
    known.set(name, isKnown);
  }
  return isKnown;
}

/** "Less <stress> more" and "<ann@demo.test>" are words in brackets, and no markup. */
export function keepWords(html: string): string {
  // Drawings and formulas have elements of their own.
  if (/<(svg|math)\b/i.test(html)) return html;
  return html.replace(/<\/?([a-z][\w:.@+-]*)(?:\s[^<>"'=]*)?>/gi, (tag, name: string) =>
    /[.@+]/.test(name) || !isTag(name) ? `&lt;${tag.slice(1, -1)}&gt;` : tag,
  );
}
