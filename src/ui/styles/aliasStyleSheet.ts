import { iconAliases } from "./iconAliases";

/** The glyph code of every icon name in style sheets of the web icon font. */
export function glyphCodes(...styleSheets: string[]): Map<string, string> {
  const codes = new Map<string, string>();
  for (const [, selectors, code] of styleSheets.join("").matchAll(/([^{}]+)\{--fa:"([^"]+)"\}/g)) {
    const plain = code!.replace(/^\\(?=[^\da-f])/, "");
    for (const selector of selectors!.split(",")) codes.set(selector.trim().replace(/^\.fa-/, ""), plain);
  }
  return codes;
}

/** One rule a glyph, for all names that show it. */
export function aliasStyleSheet(codes: Map<string, string>): string {
  const namesByCode = new Map<string, string[]>();
  for (const [name, glyph] of Object.entries(iconAliases)) {
    const code = codes.get(glyph);
    if (!code) throw new Error(`The icon font has no "${glyph}", which should stand in for "${name}"`);
    namesByCode.set(code, [...(namesByCode.get(code) ?? []), `.${name}`]);
  }
  return [...namesByCode].map(([code, names]) => `${names.join(",\n")} {\n  --fa: "${code}";\n}\n`).join("");
}
