/**
 * What the oldest browsers that the client serves lack: Chrome 105 and Safari 16. Loaded before everything else. Nothing
 * can give Safari 16.0 regular expressions that look behind (`(?<=`, `(?<!`): one that is made at the start ends it.
 */
function add(owner: object, methods: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(methods)) {
    if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true });
  }
}

add(Array.prototype, {
  toReversed<T>(this: T[]) {
    return [...this].reverse();
  },
  toSorted<T>(this: T[], compare?: (one: T, other: T) => number) {
    return [...this].sort(compare);
  },
  toSpliced<T>(this: T[], ...change: [start: number, deleteCount: number, ...items: T[]]) {
    const copy = [...this];
    copy.splice(...change);
    return copy;
  },
  with<T>(this: T[], index: number, value: T) {
    const copy = [...this];
    copy[index < 0 ? copy.length + index : index] = value;
    return copy;
  },
});

add(URL, {
  canParse(address: string, base?: string) {
    try {
      return Boolean(new URL(address, base));
    } catch {
      return false;
    }
  },
});
