let sequence = 0;

/** The next number of the one sequence behind every id made in this run. */
export function nextId(): number {
  sequence += 1;
  return sequence;
}

/** A random UUID, also on pages of the local network, where browsers have no `crypto.randomUUID`. */
export function newUuid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, "0")).join("");
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, "$1-$2-$3-$4-");
}

/** A short key that is free here, and most likely with everybody who adds one at the same time, too. */
export function newKey(beginning: string, isTaken: (key: string) => boolean): string {
  const key = `${beginning}${1000 + Math.floor(Math.random() * 9000)}`;
  return isTaken(key) ? newKey(beginning, isTaken) : key;
}

export const generateId = (): string => `_ui_${nextId()}`;

export const uuidRegex = /[0-9a-fA-F]{8}-[0-9a-fA-F]{4}-[0-9a-fA-F]{4}-[0-9a-fA-F]{4}-[0-9a-fA-F]{12}/;

/** Only lower-case ids: the server writes no others. */
export const isUuid = (text?: string | null): boolean =>
  Boolean(text) && /[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}/.test(text!);
