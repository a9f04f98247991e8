/** In pixels, as most texts are written. */
const units: Record<string, number> = { px: 1, pt: 4 / 3, em: 15, rem: 15, "%": 0.15 };

const between = (least: number, most: number) => (size: string) => {
  const [, count, unit = ""] = /^([\d.]+)(px|pt|r?em|%)$/.exec(size) ?? [];
  const pixels = Number(count) * units[unit]!;
  return pixels >= least && pixels <= most;
};
const anything = () => true;
const isWord = (part: string) => /^[a-z-]+$/.test(part);

type Rule = [property: RegExp, allows: (part: string) => boolean];

/** How words look, without taking more room. */
const wordRules: Rule[] = [
  [/^((background-)?color|font-(family|style|weight))$/, anything],
  [/^text-(transform|decoration(-line|-style|-color)?)$/, anything],
];
const textRules: Rule[] = [
  ...wordRules,
  [/^(text-align|float|list-style-type|border(-\w+)?-(color|style))$/, anything],
  [/^font-size$/, (size) => isWord(size) || between(8, 48)(size)],
  [/^line-height$/, (height) => isWord(height) || between(8, 96)(height.replace(/\d$/, "$&em"))],
  [/^((margin|padding)(-\w+)?|border-.*radius)$/, (space) => space === "auto" || between(0, 160)(space)],
  [/^border(-\w+)?-width$/, between(0, 8)],
  [/^(height|(max-)?width)$/, (size) => size === "auto" || between(0, 2000)(size)],
  [/^display$/, (kind) => /^(block|inline|inline-block|none)$/.test(kind)],
  [/^vertical-align$/, isWord],
];
const layoutRules: Rule[] = [
  [/^display$/, (kind) => kind === "flex"],
  [/^(flex-(direction|wrap)|justify-content|align-(items|self))$/, isWord],
  [/^flex-(grow|shrink)$/, anything],
];

/** Only documents are laid out, and only what stands within a line has nothing around it that holds it back. */
export type TextPlace = "document" | "message" | "line";

const rulesOf: Record<TextPlace, Rule[]> = {
  document: [...textRules, ...layoutRules],
  message: textRules,
  line: wordRules,
};

/** Takes from a style whatever could lead out of the text's own place. */
export function keepStyle(style: CSSStyleDeclaration, place: TextPlace = "document"): void {
  const rules = rulesOf[place];
  for (const name of [...style]) {
    const parts = style.getPropertyValue(name).split(" ");
    if (!rules.some(([property, allows]) => property.test(name) && parts.every(allows))) {
      style.removeProperty(name);
    }
  }
}
