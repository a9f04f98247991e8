import react from "@vitejs/plugin-react";
import { defineConfig } from "vitest/config";
import { readBuildSettings } from "./build-settings.ts";

/** `--mode phone` builds the page for the native shell, everything else the web page. */
export default defineConfig(({ mode, command }) => {
  const phone = mode === "phone";
  return {
    plugins: [react()],
    define: { __BUILD_SETTINGS__: JSON.stringify(readBuildSettings(process.env)) },
    base: phone && command === "build" ? "./" : "/",
    build: {
      target: "es2022",
      outDir: phone ? "dist/phone" : "dist/web",
      emptyOutDir: true,
      manifest: true,
      rolldownOptions: {
        input: phone ? "phone.html" : "index.html",
        // The sign-in page is in the table of screens, all of which load late, and loads at once all the same.
        checks: { ineffectiveDynamicImport: false },
      },
      chunkSizeWarningLimit: 2000,
    },
    test: {
      environment: "jsdom",
      include: ["{src,sandbox}/**/*.test.{ts,tsx}"],
      setupFiles: ["./scripts/vitest.setup.ts"],
      // Long enough for a busy machine; a test that passes never waits for them.
      testTimeout: 60_000,
      hookTimeout: 60_000,
    },
  };
});
