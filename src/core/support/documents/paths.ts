type Container = Record<string, unknown>;

const keysOfPath = new Map<string, string[]>();

/** A step to a key with any signs, for the end of a path. */
export const quotedKey = (key: string): string => `["${key.replace(/["\\]/g, "\\$&")}"]`;

/** "a.b[0].c" and "a['b c']" as their keys. */
export function pathKeys(path: string): string[] {
  let keys = keysOfPath.get(path);
  if (!keys) {
    keys = [];
    for (const [, double, single, bracketed, plain] of path.matchAll(
      /\[(?:"((?:[^"\\]|\\.)*)"|'([^']*)'|([^[\]]*))\]|([^.[\]]+)/g,
    )) {
      keys.push(double?.replace(/\\(.)/g, "$1") ?? single ?? bracketed ?? plain ?? "");
    }
    if (keysOfPath.size > 5000) keysOfPath.clear();
    keysOfPath.set(path, keys);
  }
  return keys;
}

/** The value at the path, or undefined where the path leads nowhere. */
export function getPath(document: unknown, path: string): unknown {
  const keys = pathKeys(path);
  if (keys.length === 0) return undefined;
  let value = document;
  for (const key of keys) {
    if (value === null || value === undefined) return undefined;
    if (isForeign(value, key)) return undefined;
    value = (value as Container)[key];
  }
  return value;
}

/** A new document with the value at the path; everything beside the path is shared with the old one. */
export function setPath<T>(document: T, path: string, value: unknown): T {
  const keys = safeKeys(path);
  if (!keys) return document;
  return replaced(document, keys, 0, value) as T;
}

/** Writes into the document itself and returns it. Missing records and lists on the way are made. */
export function writePath<T extends object>(document: T, path: string, value: unknown): T {
  const keys = safeKeys(path);
  if (!keys) return document;
  let target = document as Container;
  keys.slice(0, -1).forEach((key, index) => {
    if (!isContainer(target[key])) target[key] = emptyFor(keys[index + 1]!);
    target = target[key] as Container;
  });
  target[keys.at(-1)!] = value;
  return document;
}

function replaced(current: unknown, keys: string[], depth: number, value: unknown): unknown {
  const key = keys[depth];
  if (key === undefined) return value;
  const copy = (
    Array.isArray(current) ? [...current] : isContainer(current) ? { ...current } : emptyFor(key)
  ) as Container;
  copy[key] = replaced(copy[key], keys, depth + 1, value);
  return copy;
}

/** Paths come from stored documents: one that names a prototype must not reach it. */
function safeKeys(path: string): string[] | undefined {
  const keys = pathKeys(path);
  const safe = keys.length > 0 && !keys.some((key) => /^(__proto__|constructor|prototype)$/.test(key));
  return safe ? keys : undefined;
}

/** What every object inherits ("constructor", "toString") is no part of a document. */
function isForeign(value: unknown, key: string): boolean {
  return key in Object.prototype && !Object.hasOwn(Object(value), key);
}

function isContainer(value: unknown): value is Container {
  return typeof value === "object" && value !== null;
}

function emptyFor(key: string): unknown {
  return /^\d+$/.test(key) ? [] : {};
}

/** Reads "$.a.b[0].c". */
// biome-ignore lint/suspicious/noExplicitAny: the caller knows the document
export function resolveJsonPath(path?: string | null, document?: unknown): any {
  if (!path || !document) return undefined;
  return getPath(document, path.replace(/^[$.]+/, ""));
}
