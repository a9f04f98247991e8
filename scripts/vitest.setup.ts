import { cleanup, configure } from "@testing-library/react";
import { afterAll, afterEach, vi } from "vitest";

// What a test waits for comes late on a busy machine; the usual second is not enough there.
const timeout = 15_000;
configure({ asyncUtilTimeout: timeout });
const { waitFor, waitUntil } = vi;
vi.waitFor = (callback, options) => waitFor(callback, options ?? { timeout });
vi.waitUntil = (callback, options) => waitUntil(callback, options ?? { timeout });

// Nothing has a place on the page here: whatever is drawn is in sight.
globalThis.IntersectionObserver ??= class {
  constructor(private readonly onChange: IntersectionObserverCallback) {}
  observe() {
    this.onChange([{ isIntersecting: true } as IntersectionObserverEntry], this as never);
  }
  disconnect() {}
} as never;
if (globalThis.Element) Element.prototype.scrollIntoView ??= () => {};

// Nor does anybody know its screen.
globalThis.matchMedia ??= undefined as never;

// A page is in front, so nobody has signed in elsewhere meanwhile. The tests of the sandbox have none.
if (globalThis.document) document.hasFocus = () => true;

// Whatever a test put in the place of something is gone before the next one.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

// The next file may run in the same process: what this one changes of its settings and zone is gone by then.
const name = "__BUILD_SETTINGS__";
Reflect.set(globalThis, name, { ...Reflect.get(globalThis, name) });
const { TZ } = process.env;
afterAll(() => {
  if (TZ === undefined) delete process.env.TZ;
  else process.env.TZ = TZ;
});

// As in the client, which begins with it.
if (globalThis.document) (await import("../src/ui/focus/followPresses")).followPresses();
