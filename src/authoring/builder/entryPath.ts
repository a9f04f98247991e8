import { getPath, pathKeys, quotedKey, setPath } from "../../core/support/documents/paths";

/** The path of the document itself, where an entry is selected; section lists also write ".". */
export const wholeDocument = "$";

const isWhole = (path: string) => path === wholeDocument || path === ".";

/** The path of a key or a row below another path. Keys come from documents and can hold any sign. */
export function entryPath(above: string, key: string | number): string {
  const step = stepTo(String(key));
  if (isWhole(above)) return step;
  return step.startsWith("[") ? above + step : `${above}.${step}`;
}

function stepTo(key: string): string {
  if (/^\d+$/.test(key)) return `[${key}]`;
  return key !== wholeDocument && /^[^.[\]]+$/.test(key) ? key : quotedKey(key);
}

/** The path of a field of the entry at another path. */
export const fieldPath = (entry: string, field: string): string =>
  isWhole(entry) ? field : `${entry}.${field}`;

/** The path of what holds the entry, and the entry's key in it. */
export function holderOf(path: string): { holder: string; key: string } {
  const keys = pathKeys(path);
  return { holder: keys.slice(0, -1).reduce(entryPath, wholeDocument), key: keys.at(-1) ?? "" };
}

export function entryAt(document: unknown, path: string): unknown {
  return isWhole(path) ? document : getPath(document, path);
}

export function withEntry(document: object, path: string, entry: unknown): object {
  return isWhole(path) ? (entry as object) : setPath(document, path, entry);
}
