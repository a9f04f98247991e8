import react from "@vitejs/plugin-react";
import { defineConfig } from "vitest/config";
import { readBuildSettings } from "./build-settings.ts";

// TEMPORARY while the team builds side by side: a module that nobody has committed yet draws nothing.
const notBuiltYet = {
  name: "not-built-yet",
  enforce: "pre" as const,
  async resolveId(this: any, source: string, importer: string | undefined, options: object) {
    if (!importer || !/^\.\.?\//.test(source) || !importer.includes("/src/")) return null;
    const found = await this.resolve(source, importer, { ...options, skipSelf: true });
    return found ?? `\0not-built-yet:${source.replace(/[./]+/g, "-")}`;
  },
  load(id: string) {
    return id.startsWith("\0not-built-yet:") ? { code: "export default () => null;" } : null;
  },
};

/** `--mode phone` builds the page for the native shell, everything else the web page. */
export default defineConfig(({ mode, command }) => {
  const phone = mode === "phone";
  return {
    plugins: [notBuiltYet, react()],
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
