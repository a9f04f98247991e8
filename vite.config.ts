import react from "@vitejs/plugin-react";
import { defaultClientConditions } from "vite";
import { defineConfig } from "vitest/config";
import { readBuildSettings } from "./build-settings.ts";
import { fetchedImports } from "./scripts/fetchedImports.ts";
import { growingText } from "./scripts/growingText.ts";
import { offlineFiles } from "./scripts/offlineFiles.ts";
import { fileGroups, startFiles } from "./scripts/startFiles.ts";

/** `--mode phone` builds the page for the native shell, everything else the web page. */
export default defineConfig(({ mode, command }) => {
  const phone = mode === "phone";
  return {
    plugins: [react(), fetchedImports(), startFiles(), offlineFiles()],
    css: { postcss: { plugins: [growingText] } },
    define: { __BUILD_SETTINGS__: JSON.stringify(readBuildSettings(process.env)) },
    // Some packages hold a second edition without what old browsers needed. Tests take Node's.
    resolve: mode === "test" ? {} : { conditions: ["es2015", ...defaultClientConditions] },
    base: phone && command === "build" ? "./" : "/",
    build: {
      // The oldest browsers that the client serves; `core/start/olderBrowsers.ts` gives them what they lack.
      target: ["chrome105", "safari16", "firefox121"],
      outDir: phone ? "dist/phone" : "dist/web",
      emptyOutDir: true,
      rolldownOptions: {
        input: phone ? "phone.html" : "index.html",
        // The sign-in page is in the table of screens, all of which load late, and loads at once all the same.
        // Some libraries carry hints for a compiler that has nothing to do here.
        checks: { ineffectiveDynamicImport: false, moduleLevelDirective: false },
        output: { codeSplitting: { groups: fileGroups } },
      },
      license: { fileName: "licenses.md" },
      chunkSizeWarningLimit: 2000,
    },
    test: {
      environment: "jsdom",
      include: ["{src,sandbox}/**/*.test.{ts,tsx}"],
      setupFiles: ["./scripts/vitest.setup.ts"],
      // Long enough for a busy machine; a test that passes never waits for them.
      testTimeout: 60_000,
      hookTimeout: 60_000,
      expect: { poll: { timeout: 15_000 } },
      // As for the browser tests: the report names what passed only then.
      retry: process.env.CI ? 1 : 0,
      // What a test file still does while its worker closes finds no page any more, and is no fault. What is missing
      // before that, the types name.
      onUnhandledError: ({ name, message }) =>
        name !== "EnvironmentTeardownError" && !String(message).endsWith(" is not defined"),
    },
  };
});
