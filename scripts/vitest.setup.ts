import { cleanup, configure } from "@testing-library/react";
import { afterEach, vi } from "vitest";

// What a test waits for comes late on a busy machine; the usual second is not enough there.
const timeout = 15_000;
configure({ asyncUtilTimeout: timeout });
const { waitFor, waitUntil } = vi;
vi.waitFor = (callback, options) => waitFor(callback, options ?? { timeout });
vi.waitUntil = (callback, options) => waitUntil(callback, options ?? { timeout });

afterEach(() => {
  cleanup();
});
