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
      rollupOptions: { input: phone ? "phone.html" : "index.html" },
      chunkSizeWarningLimit: 2000,
    },
    test: {
      environment: "jsdom",
      include: ["{src,sandbox}/**/*.test.{ts,tsx}"],
      setupFiles: ["./scripts/vitest.setup.ts"],
      testTimeout: 20_000,
    },
  };
});
