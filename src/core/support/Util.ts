import { BrandConfig } from "./brand/BrandConfig";
import * as minutesOfDay from "./dates/minutesOfDay";
import { getPath } from "./documents/paths";
import { Log } from "./Log";
import { nextId } from "./records/ids";
import { escapeHtml, hashCode, slugify, truncate, withoutTurns } from "./texts/texts";

/** Small helpers for texts, numbers, times of day and ids. */
export const Util = {
  ...minutesOfDay,
  escapeHtml,
  hashCode,
  slugify,

  uuidRegex: /[0-9a-fA-F]{8}-[0-9a-fA-F]{4}-[0-9a-fA-F]{4}-[0-9a-fA-F]{4}-[0-9a-fA-F]{12}/,

  /** Whether a text, list, map or set holds something. Numbers and truth values never do. */
  exists(value: unknown): boolean {
    if (typeof value === "string" || Array.isArray(value)) return value.length > 0;
    if (value instanceof Map || value instanceof Set) return value.size > 0;
    return typeof value === "object" && value !== null && Object.keys(value).length > 0;
  },

  generateId: (): string => `_ui_${nextId()}`,

  cleanNumber: (text: string): string => `+${text.replace(/[^\d\s-]/g, "")}`,

  justDigits: (text: string): string => text.replace(/\D/g, ""),

  arrayMove<T>(list: T[], from: number, to: number): T[] {
    while (list.length <= to) list.push(undefined as T);
    list.splice(to, 0, list.splice(from, 1)[0]!);
    return list;
  },

  /** Of texts whose characters are bytes; others throw. */
  base64Encode: (text: string): string => btoa(text),
  base64Decode: (text: string): string => atob(text),

  /** Base64 of UTF-8 text. */
  b64decode(text: string): string {
    const bytes = Uint8Array.from(atob(text), (byte) => byte.charCodeAt(0));
    return new TextDecoder("utf-8", { fatal: true }).decode(bytes);
  },

  processFileName: (name: string): string => withoutTurns(name).replace(/[\s"!',&%()*+=/#]/g, "-"),

  /** Gives a number as people write it its "+" and country code. One that has its "+" is complete. */
  processInternationalCodes(text: string): string {
    const number = ["00", "011", "010", "001"].reduce(
      (rest, prefix) => (rest.startsWith(prefix) ? `+${rest.slice(prefix.length)}` : rest),
      text.trimStart(),
    );
    if (number.startsWith("+")) return number;
    return Util.justDigits(number).length === 10 ? `+1 ${number}` : `+${number}`;
  },

  isInternational: (text: string): boolean => text.startsWith("+"),

  addPrefix: (prefix: string, number: string): string => prefix + Util.justDigits(number).replace(/^0+/, ""),

  /** Whether the check digit of a card number fits. */
  luhnCheck(text: string): boolean {
    if (/[^\d\s-]/.test(text)) return false;
    const sum = [...Util.justDigits(text)].reverse().reduce((total, digit, index) => {
      const value = Number(digit) * (index % 2 === 0 ? 1 : 2);
      return total + (value > 9 ? value - 9 : value);
    }, 0);
    return sum % 10 === 0;
  },

  isUuid: (text?: string | null): boolean =>
    Boolean(text) && /[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}/.test(text!),

  /** The host and the steps of the path. */
  parseUrl: (url?: string | null): string[] => (url ? url.replace(/^https?:\/\//, "").split("/") : []),

  truncate: (text: string | null | undefined, length: number, omission?: string): string | undefined =>
    text ? truncate(text, length, omission) : undefined,

  /** Reads "$.a.b[0].c". */
  // biome-ignore lint/suspicious/noExplicitAny: the caller knows the document
  resolveJsonPath(path?: string | null, document?: unknown): any {
    if (!path || !document) return undefined;
    return getPath(document, path.replace(/^[$.]+/, ""));
  },

  /** Where the caret stands in an editable element. */
  getCaretPosition(element: Element): number {
    const selection = window.getSelection();
    if (!selection?.rangeCount) return 0;
    const range = selection.getRangeAt(0);
    return range.commonAncestorContainer.parentNode === element ? range.endOffset : 0;
  },

  localImagePath: (name: string): string => BrandConfig.path(`/static/images/${name}`),

  shortRandom: (): string => truncate(hashCode(String(nextId())), 6, "...", false),

  /** Stored JSON as a value; a text that is no JSON is logged and gives the fallback. */
  // biome-ignore lint/suspicious/noExplicitAny: the caller knows what was stored
  safeParse<T = any>(text: string | null | undefined, fallback?: T): T {
    if (!text) return fallback as T;
    try {
      return JSON.parse(text);
    } catch (failure) {
      Log.error(`Error parsing ${text}`);
      Log.error((failure as Error).message);
      return fallback as T;
    }
  },

  padNumber: (number: number, width: number): string => String(Math.round(number)).padStart(width, "0"),
};
